# Most of a compiler's time goes into reading the same headers again, so the sources of a folder are compiled
# together. The price: names in unnamed namespaces must be unique within a folder.
set(BATCH_SIZE 12) # more would make the change of one file slow

# make_batches(RESULT ROOT SOURCE...): files that include the sources, by their paths below ROOT. They are our
# own and not CMake's, whose absolute paths would keep a second checkout from using the compiler's cache.
function(make_batches result root)
    set(batches "")
    foreach(source ${ARGN})
        file(RELATIVE_PATH path ${root} ${source})
        get_filename_component(folder ${path} DIRECTORY)
        string(REPLACE "/" "-" folder ${folder})
        list(APPEND ${folder}_sources ${path})
        list(LENGTH ${folder}_sources count)
        math(EXPR number "(${count} - 1) / ${BATCH_SIZE} + 1")
        list(APPEND batches ${folder}-${number})
        string(APPEND ${folder}-${number}_text "#include \"${path}\"\n")
    endforeach()
    list(REMOVE_DUPLICATES batches)

    set(files "")
    foreach(batch ${batches})
        set(file ${CMAKE_CURRENT_BINARY_DIR}/batches/${batch}.cpp)
        file(CONFIGURE OUTPUT ${file} CONTENT "${${batch}_text}")
        list(APPEND files ${file})
    endforeach()
    set(${result} ${files} PARENT_SCOPE)
endfunction()
