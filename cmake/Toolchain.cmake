# Compiler settings that hold for every target.

add_compile_options(
    -Wall -Wextra -Wpedantic -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual
    # The game's rules are written in single precision: a silent step to double changes results.
    -Wdouble-promotion -Wfloat-conversion
    -ffp-contract=off
    # Optimising, g++ 12 takes "text" + std::string for a copy that overlaps itself.
    $<$<CONFIG:Release>:-Wno-restrict>
)

# Line numbers only: full debug information doubles the time to compile and link.
set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1")
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O1 -g1")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

if(SANITIZE)
    add_compile_options(-fsanitize=${SANITIZE} -fno-sanitize-recover=all -fno-omit-frame-pointer)
    # Compressed, since the programs of the tests together would need 2 GB more.
    add_link_options(-fsanitize=${SANITIZE} -Wl,--compress-debug-sections=zlib)
    # Every undefined-behaviour check has a static record. Red zones and relocations for millions of them
    # would make up most of each program, and of the time it needs to start.
    add_compile_options(--param=asan-globals=0 -fno-pie)
    add_link_options(-no-pie)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # Relative paths, so that every clone of the project shares one cache.
    set(CMAKE_CXX_COMPILER_LAUNCHER
        ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 ${CCACHE})
endif()
