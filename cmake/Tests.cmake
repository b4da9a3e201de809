find_package(GTest REQUIRED)
if(BENCHMARKS)
    find_package(benchmark REQUIRED)
endif()

# Test code is optimised for compile time only. Unit tests never are, so that every preset warns of the same.
set(test_optimisation $<IF:$<AND:$<CONFIG:Release>,$<BOOL:${BENCHMARKS}>>,-O1,-O0>)

function(compile_as_tests target)
    target_include_directories(${target} PRIVATE "${CMAKE_SOURCE_DIR}/tests")
    target_link_libraries(${target} PRIVATE GTest::gmock)
    target_compile_options(${target} PRIVATE ${test_optimisation})
endfunction()

# The sources in tests/ itself belong to every test program.
file(GLOB common_test_sources CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/tests/*.cpp")
if(common_test_sources)
    add_library(test_common OBJECT ${common_test_sources})
    compile_as_tests(test_common)
    set(test_common test_common)
endif()

# add_tests(path [WITH folder ...])
#
# Adds the tests and benchmarks of a folder. WITH names further folders that they need.
#
#   tests/path/**/*Test.cpp        one program per directory, such as `reactive_cells_tests`
#   tests/path/**/*StressTest.cpp  likewise, but also in the optimised build
#   tests/path/**/*LongTest.cpp    `path_long_tests`, only in the optimised build
#   tests/path/**/*.cpp            fixtures, for the tests and benchmarks of this folder and of those above it
#   bench/path/**/*.cpp            `path_bench`, only in the optimised build
function(add_tests path)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "WITH")
    string(REPLACE "/" "_" name ${path})
    folders_reached(reached ${path} ${arg_WITH})
    folder_sources(sources tests ${path})

    set(fixture_sources ${sources})
    list(FILTER fixture_sources EXCLUDE REGEX "Test\\.cpp$")
    if(fixture_sources)
        batch_sources(units 10 ${fixture_sources})
        add_library(${name}_fixtures STATIC ${units})
        compile_as_tests(${name}_fixtures)
        # Through an interface, which passes on the folders' compile settings but not their objects.
        string(REPLACE "/" "_" libraries "${reached}")
        add_library(${name}_settings INTERFACE)
        target_link_libraries(${name}_settings INTERFACE ${libraries})
        target_link_libraries(${name}_fixtures PRIVATE ${name}_settings)
    endif()

    set(long_tests ${sources})
    list(FILTER long_tests INCLUDE REGEX "LongTest\\.cpp$")
    list(REMOVE_ITEM sources ${fixture_sources} ${long_tests} "")
    folder_sources(benchmarks bench ${path})
    if(BENCHMARKS)
        if(long_tests)
            add_test_program(${name}_long "${reached}" ${long_tests})
        endif()
        if(benchmarks)
            add_benchmark_program(${name}_bench "${reached}" ${benchmarks})
        endif()
        list(FILTER sources INCLUDE REGEX "StressTest\\.cpp$")
    elseif(CMAKE_EXPORT_COMPILE_COMMANDS AND (long_tests OR benchmarks))
        # Only for editors, which look up there how to read a source.
        add_library(${name}_listed OBJECT EXCLUDE_FROM_ALL ${long_tests} ${benchmarks})
        compile_as_tests(${name}_listed)
        string(REPLACE "/" "_" libraries "${reached}")
        target_link_libraries(${name}_listed PRIVATE ${libraries})
    endif()

    list(TRANSFORM sources REPLACE "/[^/]+$" "" OUTPUT_VARIABLE directories)
    list(REMOVE_DUPLICATES directories)
    foreach(directory IN LISTS directories)
        file(RELATIVE_PATH test "${CMAKE_SOURCE_DIR}/tests" "${directory}")
        set(tests ${sources})
        list(FILTER tests INCLUDE REGEX "/tests/${test}/[^/]+$")
        string(REPLACE "/" "_" test ${test})
        add_test_program(${test} "${reached}" ${tests})
    endforeach()
endfunction()

function(add_test_program test folders)
    batch_sources(units 5 ${ARGN})
    add_executable(${test}_tests ${units})
    compile_as_tests(${test}_tests)
    link_with_fixtures(${test}_tests ${folders})
    target_link_libraries(${test}_tests PRIVATE GTest::gtest_main)
    add_test(NAME ${test} COMMAND ${test}_tests --gtest_brief=1)
endfunction()

function(add_benchmark_program name folders)
    add_executable(${name} ${ARGN})
    target_include_directories(${name} PRIVATE "${CMAKE_SOURCE_DIR}/tests")
    link_with_fixtures(${name} ${folders})
    target_link_libraries(${name} PRIVATE GTest::gmock benchmark::benchmark_main)
    add_test(NAME ${name} COMMAND ${name} --benchmark_min_time=0.001)
endfunction()

function(link_with_fixtures program)
    link_folders(${program} ${ARGN})
    target_link_libraries(${program} PRIVATE ${test_common})
    foreach(folder IN LISTS ARGN)
        string(REPLACE "/" "_" library ${folder})
        target_link_libraries(${program} PRIVATE $<TARGET_NAME_IF_EXISTS:${library}_fixtures>)
    endforeach()
endfunction()

# Adds the test that each folder includes only the folders that it uses.
function(add_include_test)
    get_property(folders GLOBAL PROPERTY folders)
    set(rules "set(folders ${folders})\n")
    foreach(folder IN LISTS folders)
        folders_reached(reached ${folder})
        string(APPEND rules "set(reached_from_${folder} ${reached})\n")
    endforeach()
    file(WRITE "${CMAKE_BINARY_DIR}/IncludeRules.cmake" "${rules}")
    add_test(NAME includes
        COMMAND "${CMAKE_COMMAND}" "-DRULES=${CMAKE_BINARY_DIR}/IncludeRules.cmake"
            "-DROOT=${CMAKE_SOURCE_DIR}/src" -P "${CMAKE_CURRENT_FUNCTION_LIST_DIR}/CheckIncludes.cmake")
endfunction()
