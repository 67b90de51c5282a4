# The archives in content/ are packed from readable sources: the quests from tools/quests, the templates of the races
# from tools/templates.
set(ARCHIVES)

# The source is a file or a folder; what follows it are the files that the archive depends on.
function(pack_archive archive source)
  set(archive ${CMAKE_SOURCE_DIR}/content/${archive})
  get_filename_component(folder ${archive} DIRECTORY)
  # By its path, har is only built first: a newer har alone packs nothing anew.
  add_custom_command(OUTPUT ${archive}
    COMMAND ${CMAKE_COMMAND} -E make_directory ${folder}
    COMMAND $<TARGET_FILE:har> pack ${archive} ${source}
    DEPENDS ${ARGN} VERBATIM)
  set(ARCHIVES ${ARCHIVES} ${archive} PARENT_SCOPE)
endfunction()

file(GLOB_RECURSE quest_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/quests/*.xml)
pack_archive(lang/en/gameData/Quests.har ${CMAKE_SOURCE_DIR}/tools/quests ${quest_files})

file(GLOB template_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/templates/*/*.xml)
foreach(file ${template_files})
  string(REGEX REPLACE "^.*/([^/]+)/([^/]+)\\.xml$" "races/\\1/templates/\\2.har" archive ${file})
  pack_archive(${archive} ${file} ${file})
endforeach()

add_custom_target(archives DEPENDS ${ARCHIVES})
