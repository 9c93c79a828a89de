# Makes one CTest test of each GoogleTest suite: a process for every single test would mostly start and end.
#
# Included, it offers add_test_suites(TARGET). Run as a script after the target was built, it asks the binary for its
# suites and writes them to the file that CTest reads.

if(CMAKE_SCRIPT_MODE_FILE)
    execute_process(COMMAND ${BINARY} --gtest_list_tests OUTPUT_VARIABLE listing RESULT_VARIABLE result)
    if(result)
        message(FATAL_ERROR "${BINARY} does not list its tests: ${result}")
    endif()
    string(REGEX MATCHALL "(^|\n)[A-Za-z][A-Za-z0-9_/]*\\." suites "${listing}")
    set(tests)
    foreach(suite IN LISTS suites)
        string(REGEX REPLACE "[\n.]" "" suite ${suite})
        string(APPEND tests
            "add_test([=[${suite}]=] [=[${BINARY}]=] [=[--gtest_filter=${suite}.*]=])\n"
            "set_tests_properties([=[${suite}]=] PROPERTIES TIMEOUT 300 WORKING_DIRECTORY [=[${FOLDER}]=])\n")
    endforeach()
    file(WRITE ${OUTPUT} "${tests}")
    return()
endif()

set(TEST_SUITES_SCRIPT ${CMAKE_CURRENT_LIST_FILE})

function(add_test_suites target)
    set(list ${CMAKE_CURRENT_BINARY_DIR}/${target}.cmake)
    add_custom_command(TARGET ${target} POST_BUILD
        COMMAND ${CMAKE_COMMAND} -D BINARY=$<TARGET_FILE:${target}> -D FOLDER=${CMAKE_SOURCE_DIR} -D OUTPUT=${list}
                -P ${TEST_SUITES_SCRIPT}
        VERBATIM)
    set_property(DIRECTORY APPEND PROPERTY TEST_INCLUDE_FILES ${list})
endfunction()
