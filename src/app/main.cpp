#include <algorithm>
#include <iostream>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "app/Game.h"
#include "app/GameDriver.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/text/Times.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

constexpr const char* Help = R"(Usage: play [OPTION...]

Without options the game opens in a window. With one of --open, --do and --shot it runs without a display and in
simulated time, does what was asked and ends.

  --data FOLDER        where the game keeps its files
  --cloud FOLDER       where accounts and cloud saves are kept; games that share it are devices of one player
  --link ADDRESS       starts the game as a browser does that comes back from a sign-in
  --language CODE      language and region of the device, such as de or pt-BR
  --size WIDTHxHEIGHT  of the screen in pixels; 1080x2400 unless told otherwise
  --safe-area TOP,BOTTOM
                       pixels that the phone's own bars cover, such as 132,63
  --clock TIME         when the simulated time starts, such as 2026-01-05T10:00
  --open NAME          opens a screen by the name of its layout
  --do COMMANDS        plays, commands separated by ";":
                         tap ID [COUNT]   type ID TEXT   wait SECONDS   open NAME   back
                         drag ID RIGHT DOWN [SECONDS]    reveal ID
                         print ID         shot FILE.png  close          start
                         sleep HOURS      offline        online
                         answer SERVICE   fail SERVICE   silence SERVICE
                       "sleep" leaves the game in the background for that long. A SERVICE is one of adverts, cloud,
                       consent, remoteValues, reports, signIn and store, and goes on so after "close" and "start".
                       An ID may be a path, "outer/inner", and name a row of a list by its number from 0 or by a
                       word that it shows: "businessList[7]/name", "businessList[Bakery]". The driver scrolls there.
  --shot FILE.png      saves the screen at the end
  --draw               draws each frame although nobody sees it, to measure that
  --verbose            prints the whole log
)";

struct Arguments {
    Game::Options game;
    UtcTime clock;
    bool hasClock = false;
    bool isVerbose = false;
    std::vector<std::string> commands;
};

void ReadSize(const std::string& text, Game::Options& game) {
    char more = 0;
    if (std::sscanf(text.c_str(), "%5dx%5d%c", &game.width, &game.height, &more) != 2 || game.width < 100 ||
        game.height < 100 || game.width > 10'000 || game.height > 10'000) {
        throw DriverError("--size needs WIDTHxHEIGHT from 100x100 to 10000x10000, not " + text);
    }
}

void ReadSafeArea(const std::string& text, Game::Options& game) {
    char more = 0;
    if (std::sscanf(text.c_str(), "%4d,%4d%c", &game.coveredTop, &game.coveredBottom, &more) != 2 ||
        game.coveredTop < 0 || game.coveredBottom < 0) {
        throw DriverError("--safe-area needs TOP,BOTTOM in pixels, such as 132,63, not " + text);
    }
}

UtcTime ReadClock(const std::string& text) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    std::sscanf(text.c_str(), "%4d-%2d-%2dT%2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second);
    const LocalTime start(year, std::clamp(month, 1, 12), day, hour, minute, second);
    // What was not read, or is no time, comes out otherwise.
    constexpr std::size_t DateLength = 10;
    const std::string read = FormatTime(start, "yyyy-MM-ddTHH:mm:ss", Culture::Invariant());
    if (text.size() < DateLength || !read.starts_with(text)) {
        throw DriverError("--clock needs a time such as 2026-01-05T10:00, not " + text);
    }
    return Clock::ToUtc(start);
}

Arguments Read(const std::vector<std::string>& words) {
    Arguments arguments;
    std::string shot;
    for (std::size_t i = 0; i < words.size(); ++i) {
        const std::string& option = words[i];
        if (option == "--verbose") {
            arguments.isVerbose = true;
            continue;
        }
        if (option == "--draw") {
            arguments.game.drawsEachFrame = true;
            continue;
        }
        if (i + 1 == words.size()) throw DriverError("\"" + option + "\" is unknown or needs a value; see --help");
        const std::string& value = words[++i];
        if (option == "--data") {
            arguments.game.dataFolder = value;
        } else if (option == "--cloud") {
            arguments.game.cloudFolder = value;
        } else if (option == "--link") {
            arguments.game.launchAddress = value;
        } else if (option == "--language") {
            arguments.game.locale = value;
        } else if (option == "--size") {
            ReadSize(value, arguments.game);
        } else if (option == "--safe-area") {
            ReadSafeArea(value, arguments.game);
        } else if (option == "--clock") {
            arguments.clock = ReadClock(value);
            arguments.hasClock = true;
        } else if (option == "--open") {
            arguments.commands.push_back("open " + value);
        } else if (option == "--do") {
            arguments.commands.push_back(value);
        } else if (option == "--shot") {
            shot = value;
        } else {
            throw DriverError("There is no option \"" + option + "\"; see --help");
        }
    }
    if (arguments.game.coveredTop + arguments.game.coveredBottom > arguments.game.height / 2) {
        throw DriverError("--safe-area must leave half of the screen");
    }
    if (!shot.empty()) arguments.commands.push_back("shot " + shot);
    return arguments;
}

void Play(Arguments arguments) {
    Log::SetPrinted(arguments.isVerbose ? LogLevel::Info : LogLevel::Warning);
    if (arguments.commands.empty()) {
        arguments.game.hasWindow = true;
        Game::Start(arguments.game);
        Game::Run();
        Game::Close();
        return;
    }
    Clock::Stop(arguments.hasClock ? arguments.clock : Clock::UtcNow());
    GameDriver driver(arguments.game);
    try {
        driver.Start();
        for (const std::string& commands : arguments.commands)
            driver.Run(commands);
    } catch (const DriverError&) {
        driver.Close();
        throw;
    }
    driver.Close();
}

}  // namespace

int main(int argc, char** argv) {
    const std::vector<std::string> words(argv + 1, argv + argc);
    if (!words.empty() && (words[0] == "--help" || words[0] == "-h")) {
        std::cout << Help;
        return 0;
    }
    LogFatalErrors();
    try {
        Play(Read(words));
    } catch (const DriverError& error) {
        std::cerr << error.what() << std::endl;
        return 1;
    } catch (...) {
        // While the session's log file is still open.
        LogCaughtError("The game");
        Game::Close();
        return 1;
    }
    return 0;
}
