# Makes build/content/, the folder that the game reads; all presets share it. This runs at every build, and the tool
# itself finds what is out of date.
set(LARDERFELL_CONTENT_ARGUMENTS "" CACHE STRING "--small leaves out the pictures for large screens")
find_program(NODE node REQUIRED)
add_custom_target(content ALL
    COMMAND ${NODE} ${CMAKE_SOURCE_DIR}/tools/content.mjs ${LARDERFELL_CONTENT_ARGUMENTS}
    VERBATIM)
foreach(user play check_content engine_tests game_tests)
    if(TARGET ${user})
        add_dependencies(${user} content)
    endif()
endforeach()

# Installs what tools/assistant.mjs needs. Several tests start it at once, so none of them may do this itself.
if(TARGET game_tests)
    set(TOOLS ${CMAKE_SOURCE_DIR}/tools)
    add_custom_command(OUTPUT ${TOOLS}/node_modules/.package-lock.json DEPENDS ${TOOLS}/package-lock.json
        COMMAND ${NODE} ${TOOLS}/npm.mjs ${TOOLS} VERBATIM)
    add_custom_target(assistant DEPENDS ${TOOLS}/node_modules/.package-lock.json)
    add_dependencies(game_tests assistant)
endif()
