# The house is built in floors: each folder below src is one library that may use the floors declared before
# it. Object libraries, because a linker drops the self-registering type descriptions of an archive; shared
# ones for the tests, or each of their many programs would hold the whole house.
set_property(GLOBAL PROPERTY FLOORS "")
if(ORVANTA_SANITIZE)
    set(FLOOR_KIND SHARED)
    add_link_options(-Wl,--no-as-needed) # descriptions count even where nobody calls the library
else()
    set(FLOOR_KIND OBJECT)
endif()

# add_floor(NAME [EXCEPT REGEX] [LIBRARIES ...]): everything below src/NAME; a floor without sources yet is skipped.
function(add_floor name)
    cmake_parse_arguments(FLOOR "" "EXCEPT" "LIBRARIES" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/src/${name}/*.cpp)
    if(FLOOR_EXCEPT)
        list(FILTER sources EXCLUDE REGEX "/src/${name}/${FLOOR_EXCEPT}")
    endif()
    if(NOT sources)
        return()
    endif()
    get_property(below GLOBAL PROPERTY FLOORS)
    make_batches(batches ${PROJECT_SOURCE_DIR}/src ${sources})
    add_library(${name} ${FLOOR_KIND} ${batches})
    target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR}/src)
    target_link_libraries(${name} PUBLIC ${below} ${FLOOR_LIBRARIES})
    set_property(GLOBAL APPEND PROPERTY FLOORS ${name})
endfunction()

# link_floors(TARGET [TOP]): links the program with all floors up to TOP, or with all.
function(link_floors target)
    get_property(floors GLOBAL PROPERTY FLOORS)
    foreach(floor ${floors})
        target_link_libraries(${target} PRIVATE ${floor})
        if("${floor}" STREQUAL "${ARGV1}")
            return()
        endif()
    endforeach()
endfunction()
