# Makes the pictures of the game from assets/art and assets/pictures: one SVG each in the build folder.
# Included after src/, because whatever links the app needs them.

find_program(NODE NAMES node nodejs REQUIRED)

set(PICTURES_FOLDER ${CMAKE_BINARY_DIR}/pictures)
set(NAMED_ICONS ${CMAKE_BINARY_DIR}/named-icons.json)

add_custom_command(
    OUTPUT ${NAMED_ICONS}
    COMMAND ${NODE} tools/pictures/named-icons.mjs ${NAMED_ICONS} assets src
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    DEPENDS tools/pictures/named-icons.mjs tools/pictures/watched.mjs
    DEPFILE ${NAMED_ICONS}.d
    COMMENT "Looking for the names of icons"
    VERBATIM)

add_custom_command(
    OUTPUT ${PICTURES_FOLDER}.stamp
    COMMAND ${NODE} tools/pictures/make.mjs assets ${PICTURES_FOLDER} ${NAMED_ICONS}
    COMMAND ${CMAKE_COMMAND} -E touch ${PICTURES_FOLDER}.stamp
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    DEPENDS package-lock.json ${NAMED_ICONS}
    DEPFILE ${PICTURES_FOLDER}.d
    COMMENT "Making the pictures"
    VERBATIM)
add_custom_target(pictures DEPENDS ${PICTURES_FOLDER}.stamp)

add_dependencies(app pictures)
