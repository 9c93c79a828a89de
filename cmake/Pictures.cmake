# Makes the pictures of the game from assets/pictures.json and assets/art: one SVG each in the build folder.
# Included after src/, because whatever links the app needs them.

find_program(NODE NAMES node nodejs REQUIRED)

set(PICTURES_FOLDER ${CMAKE_BINARY_DIR}/pictures)
file(GLOB drawings CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/art/*.svg)

add_custom_command(
    OUTPUT ${PICTURES_FOLDER}.stamp
    COMMAND ${NODE} tools/pictures.mjs ${PICTURES_FOLDER}
    COMMAND ${CMAKE_COMMAND} -E touch ${PICTURES_FOLDER}.stamp
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    DEPENDS assets/pictures.json package-lock.json tools/pictures.mjs tools/svg-box.mjs ${drawings}
    COMMENT "Making the pictures"
    VERBATIM)
add_custom_target(pictures DEPENDS ${PICTURES_FOLDER}.stamp)

add_dependencies(app pictures)
