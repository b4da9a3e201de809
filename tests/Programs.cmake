include(cmake/Tests.cmake)

# Nearly all of their compile time goes into their own templates, which a batch doesn't share.
compile_alone(tests/reactive/*.cpp tests/simulation/replication/*GameInstanceState*.cpp)

add_tests(engine/core)
add_tests(engine/pathfinding)
add_tests(engine/net WITH standin/backend)
add_tests(engine/scene)
add_tests(engine/widgets WITH engine/platform)
add_tests(engine/platform)
add_tests(messages)
add_tests(reactive)
add_tests(reactive/bindings WITH engine/platform)
add_tests(tools)
add_tests(config)
add_tests(simulation)
add_tests(backend WITH standin/backend)
add_tests(services WITH standin/backend standin/sdk)
foreach(folder app/common app/menus app/match app/startup app)
    add_tests(${folder} WITH app standin/backend standin/sdk engine/platform)
endforeach()
add_tests(standin/backend)
add_tests(standin/sdk WITH standin/backend)
add_tests(standin/screens WITH app standin/backend engine/platform)

# The listeners in the reactive library's own tests need no owner.
get_directory_property(reactive_programs BUILDSYSTEM_TARGETS)
list(FILTER reactive_programs INCLUDE REGEX "^reactive.*_(tests|bench)$")
foreach(program IN LISTS reactive_programs)
    target_compile_options(${program} PRIVATE -Wno-unused-result)
endforeach()

if(BENCHMARKS)
    return()
endif()

add_include_test()

add_test(NAME configtool COMMAND configtool assets/config/game.json "${CMAKE_BINARY_DIR}/Config.bytes"
    WORKING_DIRECTORY "${CMAKE_SOURCE_DIR}")

add_test(NAME maptool COMMAND "${CMAKE_SOURCE_DIR}/tests/programs/maptool" $<TARGET_FILE:maptool>
    WORKING_DIRECTORY "${CMAKE_SOURCE_DIR}")

add_test(NAME vexmarrow COMMAND xvfb-run -a "${CMAKE_SOURCE_DIR}/tests/programs/vexmarrow" $<TARGET_FILE:vexmarrow>)

add_test(NAME linking
    COMMAND "${CMAKE_CTEST_COMMAND}" --build-and-test tests/linking "${CMAKE_BINARY_DIR}/linking"
        --build-generator Ninja --test-command upper_tests
    WORKING_DIRECTORY "${CMAKE_SOURCE_DIR}")

if(SANITIZE STREQUAL "thread")
    # Built from just the sources it needs, so that this sanitizer costs seconds and not another full build.
    add_executable(profiler_tests
        tests/tools/profiling/ProfilerTest.cpp
        src/tools/profiling/Cache.cpp
        src/tools/profiling/ProcessorInfo.cpp
        src/tools/profiling/ProcessorProfiler.cpp
        src/tools/profiling/Profiler.cpp
        src/engine/core/Files.cpp
        src/engine/core/text/Format.cpp
        src/engine/core/text/FormatArgument.cpp
        src/engine/core/text/Strings.cpp
        src/engine/core/Log.cpp
        src/engine/core/time/ManualTime.cpp
        src/engine/core/time/Stopwatch.cpp
        src/engine/core/time/TimeSource.cpp)
    target_include_directories(profiler_tests PRIVATE src tests)
    target_link_libraries(profiler_tests PRIVATE GTest::gtest_main)
endif()
