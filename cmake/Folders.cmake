include("${CMAKE_CURRENT_LIST_DIR}/Batches.cmake")

# add_folder(path [USES folder ...] [PACKAGES library ...] [PRIVATE_PACKAGES library ...])
#
# Makes a library of all sources in src/path, named like the path with "_" for "/". New files are found
# automatically. A subfolder that is added too is a library of its own.
# USES names the folders that this one may include, besides those that they use; the test `includes` reports
# any other include.
function(add_folder path)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "USES;PACKAGES;PRIVATE_PACKAGES")
    folders_reached(reached ${arg_USES})
    set_property(GLOBAL PROPERTY reached_from_${path} ${path} ${reached})
    set_property(GLOBAL APPEND PROPERTY folders ${path})

    string(REPLACE "/" "_" name ${path})
    string(REPLACE "/" "_" used "${arg_USES}")
    file(WRITE "${CMAKE_BINARY_DIR}/empty.cpp.in" "")
    configure_file("${CMAKE_BINARY_DIR}/empty.cpp.in" "${CMAKE_BINARY_DIR}/empty.cpp")
    add_library(${name} OBJECT "${CMAKE_BINARY_DIR}/empty.cpp")
    target_include_directories(${name} PUBLIC "${CMAKE_SOURCE_DIR}/src")
    target_link_libraries(${name} PUBLIC ${used} ${arg_PACKAGES} PRIVATE ${arg_PRIVATE_PACKAGES})
    # Deferred, because a folder's files are only known once all of its subfolders have been added.
    cmake_language(EVAL CODE "cmake_language(DEFER CALL add_folder_sources ${path})")
endfunction()

function(add_folder_sources path)
    string(REPLACE "/" "_" name ${path})
    folder_sources(sources src ${path})
    batch_sources(units 10 ${sources})
    target_sources(${name} PRIVATE ${units})
endfunction()

# add_program(name folder ...) makes a program of the sources in src/programs/name.
function(add_program name)
    file(GLOB sources CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/src/programs/${name}/*.cpp")
    add_executable(${name} ${sources})
    link_folders(${name} ${ARGN})
endfunction()

# Links the objects of every folder that the given ones reach. From an archive the linker would silently
# drop the classes that are only created by name.
function(link_folders program)
    folders_reached(reached ${ARGN})
    string(REPLACE "/" "_" libraries "${reached}")
    target_link_libraries(${program} PRIVATE ${libraries})
endfunction()

# Sets `result` to the given folders and all that they use, directly or not.
function(folders_reached result)
    set(reached "")
    foreach(path IN LISTS ARGN)
        get_property(more GLOBAL PROPERTY reached_from_${path})
        if(NOT more)
            message(FATAL_ERROR "The folder ${path} is used before it is added")
        endif()
        list(APPEND reached ${more})
    endforeach()
    list(REMOVE_DUPLICATES reached)
    set(${result} ${reached} PARENT_SCOPE)
endfunction()

# Sets `result` to the sources in root/path, without those of subfolders that are libraries of their own.
function(folder_sources result root path)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/${root}/${path}/*.cpp")
    get_property(nested GLOBAL PROPERTY folders)
    list(FILTER nested INCLUDE REGEX "^${path}/")
    foreach(subfolder IN LISTS nested)
        list(FILTER sources EXCLUDE REGEX "/${root}/${subfolder}/")
    endforeach()
    set(${result} ${sources} PARENT_SCOPE)
endfunction()
