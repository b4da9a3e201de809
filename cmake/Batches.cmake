option(BATCHES "Compile several sources of a directory as one unit" ON)

# batch_sources(result size source ...)
#
# Sets `result` to the units to compile. Parsing the shared headers costs far more than a typical source, so
# up to `size` sources of one directory become one unit. Unlike CMake's UNITY_BUILD, a batch includes its
# sources by relative paths and never spans directories: clones share their ccache entries, and a new file
# only rebuilds its neighbours. Sources with the property SKIP_UNITY_BUILD_INCLUSION stay on their own.
function(batch_sources result size)
    set(units "")
    set(directories "")
    foreach(source IN LISTS ARGN)
        get_source_file_property(alone "${source}" SKIP_UNITY_BUILD_INCLUSION)
        if(alone OR NOT BATCHES)
            list(APPEND units "${source}")
            continue()
        endif()
        file(RELATIVE_PATH path "${CMAKE_SOURCE_DIR}" "${source}")
        cmake_path(GET path PARENT_PATH directory)
        list(APPEND directories "${directory}")
        list(APPEND in_${directory} "#include \"${path}\"")
    endforeach()

    list(REMOVE_DUPLICATES directories)
    foreach(directory IN LISTS directories)
        list(LENGTH in_${directory} count)
        math(EXPR last "${count} - 1")
        foreach(first RANGE 0 ${last} ${size})
            list(SUBLIST in_${directory} ${first} ${size} includes)
            list(GET includes 0 name)
            string(REGEX REPLACE ".*/(.+)\\.cpp\"" "\\1" name "${name}")
            list(JOIN includes "\n" text)
            set(unit "${CMAKE_BINARY_DIR}/batches/${directory}/${name}.batch.cpp")
            file(CONFIGURE OUTPUT "${unit}" CONTENT "${text}\n")
            list(APPEND units "${unit}")
        endforeach()
    endforeach()
    set(${result} ${units} PARENT_SCOPE)
endfunction()

# compile_alone(pattern ...) keeps heavy sources out of the batches.
function(compile_alone)
    file(GLOB_RECURSE sources ${ARGN})
    set_source_files_properties(${sources} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
endfunction()

if(BATCHES)
    add_compile_options(-iquote "${CMAKE_SOURCE_DIR}")
    # Meant for headers, but g++ also reports it for a source that a batch includes.
    add_compile_options(-Wno-subobject-linkage)
endif()
