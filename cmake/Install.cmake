# `cmake --install build/release --prefix FOLDER` gives a game that needs neither this checkout nor its build folder.
# The program looks for share/tradevanta above itself, so the prefix can be moved.

install(TARGETS tradevanta DESTINATION bin)
# The drawings and their tables are what the pictures are made of; the game reads only those.
install(DIRECTORY assets DESTINATION share/tradevanta
    REGEX "/assets/(art|pictures)$" EXCLUDE
    PATTERN README.md EXCLUDE)
install(DIRECTORY ${PICTURES_FOLDER} DESTINATION share/tradevanta FILES_MATCHING PATTERN "*.svg")
