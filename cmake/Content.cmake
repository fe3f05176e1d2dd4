# The resource root build/content/, shared by all presets. The tool itself sees what is out of date.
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
