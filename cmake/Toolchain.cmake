# Compiler settings that hold for every target.

add_compile_options(
    -Wall -Wextra -Wpedantic -Werror -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual
    # The game's rules are written in single precision: a silent step to double changes results.
    -Wdouble-promotion -Wfloat-conversion
    -ffp-contract=off
    # Optimising, g++ 12 takes "text" + std::string for a copy that overlaps itself.
    $<$<CONFIG:Release>:-Wno-restrict>
)

if(CMAKE_BUILD_TYPE STREQUAL "Debug")
    # Optimised a little, since the sanitizers are slow enough; line numbers only, since full debug
    # information doubles the time to link.
    set(CMAKE_CXX_FLAGS_DEBUG "-O1 -g1")
endif()

if(SANITIZE)
    add_compile_options(-fsanitize=${SANITIZE} -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_link_options(-fsanitize=${SANITIZE})
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # Relative paths and no time stamps, so that every clone of the project shares one cache.
    set(CMAKE_CXX_COMPILER_LAUNCHER
        ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
