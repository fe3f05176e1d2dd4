# A precompiled header that the compiler cache knows by its text. The compiled file itself differs from run
# to run, so two work trees that built it at the same time would never share an object again.
function(precompile TARGET HEADER)
    target_precompile_headers(${TARGET} PRIVATE ${CMAKE_SOURCE_DIR}/${HEADER})
    set(SUM "")
    foreach(FILE ${HEADER} engine/Precompiled.h)
        file(SHA256 ${CMAKE_SOURCE_DIR}/${FILE} DIGEST)
        string(APPEND SUM "${DIGEST}\n")
        set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${FILE})
    endforeach()
    file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${TARGET}.dir/cmake_pch.hxx.gch.sum
         CONTENT "${SUM}")
endfunction()
