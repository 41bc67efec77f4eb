set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_POSITION_INDEPENDENT_CODE ON)
set(CMAKE_CXX_VISIBILITY_PRESET hidden)
set(CMAKE_C_VISIBILITY_PRESET hidden)
set(CMAKE_VISIBILITY_INLINES_HIDDEN ON)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

add_compile_options(-Wall -Wextra -Werror -g1)
# Where it optimizes strings, GCC 12 warns of overlaps that can't happen.
add_compile_options($<$<AND:$<CXX_COMPILER_ID:GNU>,$<CONFIG:Release>>:-Wno-restrict>)
# Else a cached precompiled header would count as stale.
add_compile_options("$<$<CXX_COMPILER_ID:Clang>:SHELL:-Xclang -fno-pch-timestamp>")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")

# Thin archives only name their objects, so one changed file doesn't copy hundreds.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")

option(SANITIZE "Build with the address and undefined-behaviour sanitizers, and the fuzz targets (clang only)" OFF)
if(SANITIZE)
    # `char` is unsigned, as on phones.
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer -O1
        -funsigned-char)
    add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # With a cache that it can't write to, as without a home, it would stop every compilation.
    execute_process(COMMAND sh -c "d=$(${CCACHE} --get-config cache_dir) && mkdir -p \"$d\" && test -w \"$d\""
        RESULT_VARIABLE unusable ERROR_QUIET)
endif()
if(CCACHE AND NOT unusable)
    set(launcher ${CMAKE_SOURCE_DIR}/cmake/compile ${CCACHE} ${CMAKE_SOURCE_DIR})
    set(CMAKE_C_COMPILER_LAUNCHER ${launcher})
    set(CMAKE_CXX_COMPILER_LAUNCHER ${launcher})
endif()

find_program(LLD ld.lld)
if(LLD)
    add_link_options(-fuse-ld=lld)
endif()
