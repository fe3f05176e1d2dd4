# CMake's own options for a precompiled header also name it by its full path. The compiler cache compares that path as
# it stands, so work trees couldn't share what it keeps.
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
endif()

# Gives a target a precompiled header that the compiler cache knows by its text. The compiled file itself differs
# from run to run, so two work trees that built it at the same time would never share an object again.
function(precompile TARGET HEADER)
    target_precompile_headers(${TARGET} PRIVATE "\"${HEADER}\"")
    set(FILES ${HEADER})
    set(SUM "")
    while(FILES)
        list(POP_FRONT FILES FILE)
        list(APPEND SEEN ${FILE})
        file(SHA256 ${CMAKE_SOURCE_DIR}/${FILE} DIGEST)
        string(APPEND SUM "${DIGEST}\n")
        set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${FILE})
        file(STRINGS ${CMAKE_SOURCE_DIR}/${FILE} INCLUDED REGEX "^#include \"")
        list(TRANSFORM INCLUDED REPLACE "^#include \"([^\"]+)\".*" "\\1")
        list(APPEND FILES ${INCLUDED})
        list(REMOVE_ITEM FILES ${SEEN})
    endwhile()
    set(STEM ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${TARGET}.dir/cmake_pch.hxx)
    foreach(ENDING gch pch)
        file(CONFIGURE OUTPUT ${STEM}.${ENDING}.sum CONTENT "${SUM}")
    endforeach()
    # The compiled header names its sources by their full paths, so the compiler cache must not hand it to another
    # work tree: an option with this tree's path tells them apart. For g++ that can't be a macro, because it refuses
    # a header with a macro that its users lack.
    if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
        string(MD5 TREE ${CMAKE_SOURCE_DIR})
        set(MARK -frandom-seed=${TREE})
    else()
        set(MARK -DWORK_TREE="${CMAKE_SOURCE_DIR}")
    endif()
    set_source_files_properties(${STEM}.cxx PROPERTIES COMPILE_OPTIONS ${MARK})
endfunction()
