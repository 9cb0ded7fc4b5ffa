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

# add_folder_library(NAME FOLDER [EXCEPT REGEX] [LIBRARIES ...]): everything below src/FOLDER, on the floors so far.
function(add_folder_library name folder)
    cmake_parse_arguments(FLOOR "" "EXCEPT" "LIBRARIES" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/src/${folder}/*.cpp)
    if(FLOOR_EXCEPT)
        list(FILTER sources EXCLUDE REGEX "/src/${folder}/${FLOOR_EXCEPT}")
    endif()
    get_property(below GLOBAL PROPERTY FLOORS)
    make_batches(batches ${PROJECT_SOURCE_DIR}/src ${sources})
    add_library(${name} ${FLOOR_KIND} ${batches})
    target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR}/src)
    target_link_libraries(${name} PUBLIC ${below} ${FLOOR_LIBRARIES})
endfunction()

# add_floor(NAME ...): the library of src/NAME, on which all that follow stand.
function(add_floor name)
    add_folder_library(${name} ${name} ${ARGN})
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
