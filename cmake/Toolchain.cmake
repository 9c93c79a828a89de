# Compiler flags and the compiler cache.

add_compile_options(-Wall -Wextra -Wpedantic -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual -Wno-missing-field-initializers)

# A switch over an enum that lacks a case is how a new kind of something finds the places that must know it.
add_compile_options(-Werror=switch)

# GCC 12 warns of impossible lengths and unset members inside its own std::string when it optimises.
add_compile_options(-Wno-stringop-overflow -Wno-array-bounds -Wno-restrict $<$<CONFIG:Release>:-Wno-maybe-uninitialized>)

# It takes a source that is compiled with others for a header, whose private types would be a fault.
add_compile_options($<$<CXX_COMPILER_ID:GNU>:-Wno-subobject-linkage>)

# GCC 13 and later warn of each reference that a function returns which was given a temporary.
add_compile_options($<$<CXX_COMPILER_ID:GNU>:-Wno-dangling-reference>)

if(CHECK_BUILD)
    # -Og keeps the tests fast enough to run after every change.
    set(CMAKE_CXX_FLAGS_DEBUG "-Og -g1")
    add_compile_options(-Werror)
endif()

if(SANITIZERS)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_link_options(-fsanitize=address,undefined)
endif()

# Thin archives only name their objects: copying them all took a third of the time from a change to its tests.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcsT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qsT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")

# Not for players: one of its programs in some hundreds does not start.
find_program(MOLD mold)
if(MOLD AND CHECK_BUILD)
    add_link_options(-fuse-ld=mold)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # Precompiled headers and builds in several checkouts share one cache. Comments count in it: where a precompiled
    # header differs from today's in one, its `#pragma once` does not hold, and everything is defined twice.
    set(CMAKE_CXX_COMPILER_LAUNCHER
        ${CMAKE_COMMAND} -E env
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR}
        CCACHE_NOHASHDIR=1
        CCACHE_PCH_EXTSUM=1
        CCACHE_COMMENTS=1
        ${CCACHE})
    add_compile_options(-fpch-preprocess)
endif()
