# How long tests may take, and what ./test --sanitize runs besides them.

# No test depends on the time it takes. The limit only ends one that hangs, and leaves room for a busy machine.
set(time_limit 3600)

if(CMAKE_BUILD_TYPE STREQUAL Sanitize)
  set(time_limit 14400)
  # These touch every pixel of a film and every sample of a sound. Unoptimised they would take half of the run's time.
  set_source_files_properties(src/platform/FilmReader.cpp src/platform/Mixer.cpp src/platform/SoundStream.cpp
    src/platform/SoundEffect.cpp PROPERTIES COMPILE_OPTIONS -O2 SKIP_PRECOMPILE_HEADERS ON)
  # The random player once more on each of these seeds, on a small and on a wide screen by turns.
  set(QUORVEX_MONKEY_SEEDS 24 CACHE STRING "How many games the random player plays under the sanitizers")
  set(QUORVEX_MONKEY_STEPS 120 CACHE STRING "How many steps each of them has")
  foreach(number RANGE 1 ${QUORVEX_MONKEY_SEEDS})
    math(EXPR seed "100 + ${number}")
    math(EXPR is_wide "${number} / 4 % 2")  # the seed's own remainders choose the kind of game
    set(screen TheSmallestScreen)
    if(is_wide)
      set(screen AWideScreen)
    endif()
    add_test(NAME monkey_seed_${seed} COMMAND test_monkey --gtest_filter=Monkey.BreaksNothingOn${screen}
      WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}/content)
    set_property(TEST monkey_seed_${seed} PROPERTY ENVIRONMENT MONKEY_SEED=${seed} MONKEY_STEPS=${QUORVEX_MONKEY_STEPS}
      XDG_DOCUMENTS_DIR=${CMAKE_BINARY_DIR}/documents/monkey_seeds)
    set_property(TEST monkey_seed_${seed} PROPERTY FAIL_REGULAR_EXPRESSION "Running 0 tests")
  endforeach()
endif()

# The longest begin, so that none of them is left alone at the end.
set_tests_properties(whole_game dialogs sector quest lists app PROPERTIES COST 1000)

get_property(all_tests DIRECTORY PROPERTY TESTS)
set_tests_properties(${all_tests} PROPERTIES TIMEOUT ${time_limit})
