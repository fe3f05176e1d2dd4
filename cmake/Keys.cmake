# The keys of stored records and cloud uploads. A release gets its own from outside the repository:
# -DLARDERFELL_KEYS=/path/to/keys.h, with what cmake/DevelopmentKeys.h defines. Changed keys make
# RecordGuard's own record unreadable, so a released game keeps them for good.
set(LARDERFELL_KEYS ${CMAKE_SOURCE_DIR}/cmake/DevelopmentKeys.h CACHE FILEPATH "Header with the keys of records")
set_source_files_properties(${CMAKE_SOURCE_DIR}/Classes/Implementary/SaveRecords/RecordKeys.cpp
    PROPERTIES COMPILE_DEFINITIONS RECORD_KEYS_HEADER="${LARDERFELL_KEYS}")

# The addresses of the web services and the game's ids and secrets there, likewise from outside:
# -DLARDERFELL_SERVICES=/path/to/services.h, with what cmake/DevelopmentServices.h defines.
set(LARDERFELL_SERVICES ${CMAKE_SOURCE_DIR}/cmake/DevelopmentServices.h CACHE FILEPATH "Header with the services' settings")
set_source_files_properties(${CMAKE_SOURCE_DIR}/Classes/Platform/Web/ServiceSettings.cpp
    PROPERTIES COMPILE_DEFINITIONS SERVICE_SETTINGS_HEADER="${LARDERFELL_SERVICES}")
