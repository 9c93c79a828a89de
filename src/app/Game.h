#pragma once

#include <optional>
#include <string>

#include "engine/time/Instant.h"

/// The game as a process: it opens the screen, sets up what all scenes share and loads the first one.
class Game {
public:
    struct Options {
        /// Empty: the device's own.
        std::string dataFolder;
        /// Where accounts and cloud saves are kept. Empty: in the data folder.
        std::string cloudFolder;
        /// The address with which another program has started the game, if one has.
        std::string launchAddress;
        /// Language and region, such as "de-DE". Empty: the device's own.
        std::string locale;
        int width = 1080;
        int height = 2400;
        /// Pixels that the phone's own bars cover.
        int coveredTop = 0;
        int coveredBottom = 0;
        /// Without a window the game draws into memory, and only when a picture is taken.
        bool hasWindow = false;
        /// Also without a window: to measure drawing.
        bool drawsEachFrame = false;
    };

    static void Start(const Options& options);
    /// Another game has the data folder: this one touches nothing in it, says so and ends.
    static bool IsOpenAlready();
    /// Runs frames until the player closes the window.
    static void Run();
    /// Ends the game as the system does; `Start` begins it anew on the same data.
    static void Close();

    Game() = delete;
};
