# The system libraries that the game stands on, as one target.
pkg_check_modules(SYSTEM_LIBS REQUIRED IMPORTED_TARGET
  sdl2 epoxy freetype2 vorbisfile vorbis vorbisenc ogg theoradec theoraenc stb)
find_library(TINYXML_LIBRARY tinyxml REQUIRED)
add_library(quorvex_dependencies INTERFACE)
target_compile_definitions(quorvex_dependencies INTERFACE TIXML_USE_STL GLM_FORCE_LEFT_HANDED GLM_FORCE_DEPTH_ZERO_TO_ONE)
target_link_libraries(quorvex_dependencies INTERFACE PkgConfig::SYSTEM_LIBS ${TINYXML_LIBRARY})
# The encoders serve tests and the makers of content; programs that don't use them don't load them.
target_link_options(quorvex_dependencies INTERFACE -Wl,--as-needed)
