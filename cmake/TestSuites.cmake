# Makes one CTest test of each GoogleTest suite: a process for every single test would mostly start and end. Long
# suites and those with parameters are cut into shards that run side by side.
#
# Included, it offers add_test_suites(TARGET). Run as a script after the target was built, it asks the binary for its
# suites and writes them to the file that CTest reads.

if(CMAKE_SCRIPT_MODE_FILE)
    set(TESTS_A_SHARD 10)
    set(MOST_SHARDS 8)
    execute_process(COMMAND ${BINARY} --gtest_list_tests OUTPUT_VARIABLE listing RESULT_VARIABLE result)
    if(result)
        message(FATAL_ERROR "${BINARY} does not list its tests: ${result}")
    endif()
    # A suite is its line and the indented lines of its tests; what follows a "#" prints a parameter.
    string(REGEX REPLACE " *#[^\n]*" "" listing "${listing}")
    string(REGEX MATCHALL "[A-Za-z][A-Za-z0-9_/]*\\.(\n  [^\n]+)+" suites "${listing}")
    set(tests)
    foreach(lines IN LISTS suites)
        string(REGEX MATCH "^[^.]+" suite "${lines}")
        string(REGEX MATCHALL "\n" members "${lines}")
        list(LENGTH members count)
        if(suite MATCHES "/")
            set(shards ${count})
        else()
            math(EXPR shards "(${count} + ${TESTS_A_SHARD} - 1) / ${TESTS_A_SHARD}")
        endif()
        if(shards GREATER MOST_SHARDS)
            set(shards ${MOST_SHARDS})
        endif()
        foreach(number RANGE 1 ${shards})
            math(EXPR index "${number} - 1")
            set(name ${suite})
            if(shards GREATER 1)
                set(name ${suite}.${number}of${shards})
            endif()
            string(APPEND tests
                "add_test([=[${name}]=] [=[${BINARY}]=] [=[--gtest_filter=${suite}.*]=])\n"
                "set_tests_properties([=[${name}]=] PROPERTIES TIMEOUT 300 WORKING_DIRECTORY [=[${FOLDER}]=]\n"
                "    ENVIRONMENT [=[GTEST_TOTAL_SHARDS=${shards};GTEST_SHARD_INDEX=${index}]=])\n")
        endforeach()
    endforeach()
    file(WRITE ${OUTPUT} "${tests}")
    return()
endif()

set(TEST_SUITES_SCRIPT ${CMAKE_CURRENT_LIST_FILE})

function(add_test_suites target)
    set(list ${CMAKE_CURRENT_BINARY_DIR}/${target}.cmake)
    if(NOT EXISTS ${list})
        file(WRITE ${list} "add_test(${target}_NOT_BUILT ${target}_NOT_BUILT)\n")
    endif()
    add_custom_command(TARGET ${target} POST_BUILD
        COMMAND ${CMAKE_COMMAND} -D BINARY=$<TARGET_FILE:${target}> -D FOLDER=${CMAKE_SOURCE_DIR} -D OUTPUT=${list}
                -P ${TEST_SUITES_SCRIPT}
        VERBATIM)
    set_property(DIRECTORY APPEND PROPERTY TEST_INCLUDE_FILES ${list})
endfunction()
