find_package(GTest REQUIRED)
if(BENCHMARKS)
    find_package(benchmark REQUIRED)
endif()

# The sources of tests need to be fast in one way only: to compile.
set(test_optimisation $<IF:$<CONFIG:Release>,-O1,-O0>)

# What all of them include, compiled once.
file(WRITE "${CMAKE_BINARY_DIR}/test_headers.cpp" "")
add_library(test_headers OBJECT "${CMAKE_BINARY_DIR}/test_headers.cpp")
target_link_libraries(test_headers PRIVATE GTest::gmock)
target_precompile_headers(test_headers PRIVATE <gmock/gmock.h>)
target_compile_options(test_headers PRIVATE ${test_optimisation})

# add_folder(name [USES folder ...] [PACKAGES library ...])
#
# Makes the library `name` of all sources in src/name, the test program `name_tests` of those in
# tests/name and, with BENCHMARKS on, the program `name_bench` of those in bench/name. What lies in
# tests/ itself belongs to every test program. New files are found by themselves. USES names the folders
# that this one may include, besides those that they use; a test reports any other include.
#
# Programs are linked from the objects of every folder that they reach: from an archive the linker would
# leave out, without a word, the classes that are only made by name.
function(add_folder name)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "USES;PACKAGES")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/src/${name}/*.cpp")
    add_library(${name} OBJECT ${sources})
    target_include_directories(${name} PUBLIC "${CMAKE_SOURCE_DIR}/src")
    target_link_libraries(${name} PUBLIC ${arg_USES} ${arg_PACKAGES})

    set(reachable ${name} ${arg_USES})
    foreach(used IN LISTS arg_USES)
        get_property(more GLOBAL PROPERTY reachable_from_${used})
        list(APPEND reachable ${more})
    endforeach()
    list(REMOVE_DUPLICATES reachable)
    set_property(GLOBAL PROPERTY reachable_from_${name} ${reachable})
    list(JOIN reachable "|" includable)
    add_test(NAME ${name}_includes
        COMMAND grep -rnP "#include \"(?!(${includable})/)\\w+/" "${CMAKE_SOURCE_DIR}/src/${name}")
    set_tests_properties(${name}_includes PROPERTIES WILL_FAIL TRUE) # grep finds nothing

    file(GLOB_RECURSE tests CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/tests/${name}/*.cpp")
    if(tests)
        file(GLOB helpers CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/tests/*.cpp")
        add_executable(${name}_tests ${tests} ${helpers})
        target_include_directories(${name}_tests PRIVATE "${CMAKE_SOURCE_DIR}/tests")
        target_link_libraries(${name}_tests PRIVATE ${reachable} GTest::gmock GTest::gtest_main)
        target_precompile_headers(${name}_tests REUSE_FROM test_headers)
        target_compile_options(${name}_tests PRIVATE ${test_optimisation})
        add_test(NAME ${name} COMMAND ${name}_tests --gtest_brief=1 WORKING_DIRECTORY "${CMAKE_SOURCE_DIR}")
    endif()

    file(GLOB_RECURSE benchmarks CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/bench/${name}/*.cpp")
    if(BENCHMARKS AND benchmarks)
        add_executable(${name}_bench ${benchmarks})
        target_link_libraries(${name}_bench PRIVATE ${reachable} benchmark::benchmark_main)
        add_test(NAME ${name}_bench COMMAND ${name}_bench --benchmark_min_time=0.001
            WORKING_DIRECTORY "${CMAKE_SOURCE_DIR}")
    endif()
endfunction()

# add_program(name folder)
#
# Makes a program of all sources in src/name, on top of `folder` and those that it uses.
function(add_program name folder)
    file(GLOB sources CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/src/${name}/*.cpp")
    add_executable(${name} ${sources})
    get_property(reachable GLOBAL PROPERTY reachable_from_${folder})
    target_link_libraries(${name} PRIVATE ${reachable})
endfunction()
