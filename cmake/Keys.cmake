# The keys of stored records and cloud uploads. A release gets its own from outside the repository:
# -DLARDERFELL_KEYS=/path/to/keys.h, with what cmake/DevelopmentKeys.h defines. Changed keys make the guard's
# own record unreadable, so a released game keeps them for good.
set(LARDERFELL_KEYS ${CMAKE_SOURCE_DIR}/cmake/DevelopmentKeys.h CACHE FILEPATH "Header with the keys of records")
set_source_files_properties(${CMAKE_SOURCE_DIR}/Classes/Implementary/SaveRecords/RecordKeys.cpp
    PROPERTIES COMPILE_DEFINITIONS RECORD_KEYS_HEADER="${LARDERFELL_KEYS}")
