# The layers of the house: engine <- platform <- lib <- game <- app.
#
# Includes are written from src/ ("engine/time/Clock.h"). Each layer offers only its own folders, through links in
# the build folder, so including a layer that is not linked fails to build.

set(LAYER_INCLUDES ${CMAKE_BINARY_DIR}/include)

# add_layer(NAME FOLDERS folder... LINKS target... [HEAVY header...])
function(add_layer name)
    cmake_parse_arguments(LAYER "" "" "FOLDERS;LINKS;HEAVY" ${ARGN})
    set(sources)
    foreach(folder IN LISTS LAYER_FOLDERS)
        file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${folder}/*.cpp ${CMAKE_SOURCE_DIR}/src/${folder}/*.h)
        list(FILTER found EXCLUDE REGEX "/main\\.cpp$")
        list(APPEND sources ${found})
        get_filename_component(parent ${LAYER_INCLUDES}/${name}/${folder} DIRECTORY)
        file(MAKE_DIRECTORY ${parent} ${CMAKE_SOURCE_DIR}/src/${folder})
        file(CREATE_LINK ${CMAKE_SOURCE_DIR}/src/${folder} ${LAYER_INCLUDES}/${name}/${folder} SYMBOLIC)
    endforeach()
    if(NOT sources MATCHES "\\.cpp")
        file(WRITE ${CMAKE_BINARY_DIR}/empty/${name}.cpp "")
        list(APPEND sources ${CMAKE_BINARY_DIR}/empty/${name}.cpp)
    endif()
    add_library(${name} STATIC ${sources})
    set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX)
    target_include_directories(${name} PUBLIC ${LAYER_INCLUDES}/${name})
    target_link_libraries(${name} PUBLIC ${LAYER_LINKS})
    precompile(${name} ${COMMON_HEADERS} ${LAYER_HEAVY})
    compile_by_folder(${name})
endfunction()

# compile_by_folder(TARGET)
#
# With CMAKE_UNITY_BUILD the sources of a folder are compiled together, so that the headers and templates which they
# share cost once. A large folder is cut into even units, to keep the way from a change to its result short. Private
# names, those of an anonymous namespace too, must therefore be unique within a folder.
set(MOST_SOURCES_A_UNIT 8)
function(compile_by_folder target)
    set_target_properties(${target} PROPERTIES UNITY_BUILD_MODE GROUP)
    get_target_property(sources ${target} SOURCES)
    list(FILTER sources INCLUDE REGEX "\\.cpp$")
    set(folders)
    foreach(source IN LISTS sources)
        cmake_path(GET source PARENT_PATH folder)
        cmake_path(RELATIVE_PATH folder)
        string(MAKE_C_IDENTIFIER ${folder} folder)
        list(APPEND folders ${folder})
        list(APPEND sources_of_${folder} ${source})
    endforeach()
    list(REMOVE_DUPLICATES folders)
    foreach(folder IN LISTS folders)
        list(LENGTH sources_of_${folder} count)
        math(EXPR units "(${count} + ${MOST_SOURCES_A_UNIT} - 1) / ${MOST_SOURCES_A_UNIT}")
        set(index 0)
        foreach(source IN LISTS sources_of_${folder})
            math(EXPR unit "${index} * ${units} / ${count} + 1")
            set_property(SOURCE ${source} PROPERTY UNITY_GROUP ${folder}_${unit})
            math(EXPR index "${index} + 1")
        endforeach()
    endforeach()
endfunction()

# precompile(TARGET header...)
function(precompile target)
    target_precompile_headers(${target} PRIVATE ${ARGN})
    # A precompiled header differs from build to build. What it was made of tells the compiler cache that it is the same,
    # also in another checkout.
    set(contents ${ARGN})
    string(REGEX MATCHALL "engine/[^>]+" waiting "${ARGN}")
    while(waiting)
        list(POP_FRONT waiting header)
        if(header IN_LIST contents)
            continue()
        endif()
        set(path ${CMAKE_SOURCE_DIR}/src/${header})
        set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${path})
        file(SHA1 ${path} sum)
        list(APPEND contents ${header} ${sum})
        file(STRINGS ${path} includes REGEX "^#include \"")
        string(REGEX MATCHALL "engine/[^\"]+" included "${includes}")
        list(APPEND waiting ${included})
    endwhile()
    file(WRITE ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum "${contents}")
endfunction()

set(COMMON_HEADERS
    <algorithm> <array> <charconv> <cmath> <coroutine> <functional> <limits> <map> <memory> <mutex> <numeric> <optional>
    <set> <span> <stdexcept> <string> <string_view> <unordered_map> <utility> <variant> <vector>)

# What nearly every source of the game needs of the engine, and what seldom changes.
set(ENGINE_HEADERS
    <engine/base/Log.h> <engine/scene/ComponentTypes.h> <engine/tasks/Task.h> <engine/text/Format.h> <engine/time/Clock.h>
    <engine/ui/Box.h> <engine/ui/Button.h> <engine/ui/Image.h> <engine/ui/Label.h> <engine/ui/View.h>)
