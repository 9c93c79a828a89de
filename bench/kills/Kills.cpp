// Kills the running game at random moments, and checks after each restart that no money is without its goods and no
// goods without their money. `kills_bench [COUNT [FOLDER]]`; the exit code is 1 when something was out of balance.
#include <chrono>
#include <csignal>
#include <filesystem>
#include <iostream>
#include <map>
#include <random>
#include <sys/mman.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#include "app/GameDriver.h"
#include "business/framework/BusinessKind.h"
#include "business/shop_factory/StagedBusiness.h"
#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "core/economy/BusinessSlots.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "save/DatabaseService.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using Korvane::Economy;

namespace {

/// Shared between the game and the process that kills it.
struct Witness {
    // Turns true once the surplus has been written, which tells the parent that it may start to
    // count down to the kill.
    volatile bool isPlaying = false;
    // A pointer is enough across the two processes: the game is a fork of this program, so its
    // string literals lie at the same addresses in both.
    const char* volatile doing = "";
    // The time of the stopped clock, kept here so that the next life goes on where the killed one
    // was.
    volatile std::int64_t ticks = 0;
    /// Money and goods, less all that was ever earned.
    volatile double surplus = 0;
};

/// What the levels of the clicker have cost. The game keeps only the level, so a table of this program notes the
/// prices.
double ClickerPrices() {
    // Notes the price of the step from the current level, then adds up the levels below it: at
    // level 3 the row of 3 waits for its purchase and only lower rows count. The price must be
    // noted before the upgrade, as afterwards the game no longer tells it; that is why the move
    // that buys a level calls this first.
    auto& database = Korvane::Database();
    database.ExecuteCommand("CREATE TABLE IF NOT EXISTS CLICKER_PRICES (LEVEL INTEGER PRIMARY KEY, PRICE REAL)");
    const ClickerHandler& clicker = *Economy().ClickerHandler;
    if (!clicker.IsMaxLevel()) {
        database.ExecuteCommand("INSERT OR IGNORE INTO CLICKER_PRICES VALUES (?, ?)", clicker.CurrentLevel(),
                                clicker.UpgradeLevelPrice());
    }
    return database.ExecuteScalar<double>("SELECT SUM(PRICE) FROM CLICKER_PRICES WHERE LEVEL < ?",
                                          clicker.CurrentLevel());
}

// Comes to 0 when each payment has its goods. After earning 400,000 and buying a slot for 100,000
// it is 300,000 + 100,000 - 400,000 = 0; had only the payment been saved, it would be -100,000.
double Surplus() {
    const BalanceCounter& economy = Economy();
    double goods = economy.GetCapitalization() + ClickerPrices();
    for (const auto& business : economy.GetBusinessList()) {
        // A stage counts in the capitalization once it is built.
        const auto& staged = static_cast<const StagedBusiness&>(*business);
        if (staged.IsUpdating()) goods += staged.GetNecessaryInvestments();
    }
    for (const auto& slot : economy.Slots().Bought())
        goods += slot->Price();
    // A slot that is still being added is paid for but not yet among the bought ones. The lookup
    // gives null when there is none.
    if (const auto slot = Settings::additionalSlotsContainer->GetSlotByID(economy.SlotExpandingID))
        goods += slot->Price();
    return economy.Balance + goods - economy.TotalClickerIncome - economy.TotalBusinessIncome;
}

void BuySlot() {
    const auto& slots = Settings::additionalSlotsContainer->Slots();
    // Slots are bought in the order of the catalogue, so the number already bought is the index of
    // the next; once all are bought nothing happens.
    if (Economy().Slots().Bought().size() < slots.size()) Economy().BuySlot(slots[Economy().Slots().Bought().size()]);
}

// The life of the forked game: it starts from the save that the last kill left, reports the
// surplus, and makes random moves until it is killed.
[[noreturn]] void Play(Witness& witness, const std::string& folder, unsigned seed) {
    Log::SetPrinted(LogLevel::Warning);
    Clock::Stop(UtcTime(witness.ticks));
    GameDriver driver({.dataFolder = folder, .locale = "en-US", .width = 270, .height = 600});
    driver.Start();
    // Read before the first move, so it judges only what the former life left on the disk.
    witness.surplus = Surplus();
    std::mt19937 random(seed);
    const auto expand = [&] {
        const auto businesses = Economy().GetBusinessList();
        if (!businesses.empty())
            std::static_pointer_cast<StagedBusiness>(businesses[random() % businesses.size()])->OpenNewPoints();
    };
    const auto wait = [&] {
        Clock::Advance(TimeSpan::FromMinutes(static_cast<double>(random() % 30)));
        // Noted before the income is added: a kill in between must not send the next life back to
        // a time before an income that is already saved.
        witness.ticks = Clock::UtcNow().Ticks();
        Economy().AddIncome(false);
        Economy().OnGlobalTick.Raise();
    };
    const std::pair<const char*, std::function<void()>> moves[] = {
        {"tapping", [] { Economy().ClickerHandler->OnClickerButtonDown(); }},
        {"earning", [] { Economy().AddClickIncome(400'000); }},
        {"buying a clicker level", [] { ClickerPrices(), Economy().ClickerHandler->UpgradeLevel(); }},
        {"opening a business",
         [&] { BusinessKind::Open(random() % 2 ? BusinessType::Shop : BusinessType::Factory, 0, "Firm"); }},
        {"buying a stage", expand},
        {"buying a slot", BuySlot},
        {"an income step", wait},
        {"wiping",
         [&] {
             // Wiping is one of eight moves and goes through once in 25 picks, about once in 200
             // moves, so the lives between have time to gather goods.
             if (random() % 25 == 0) Economy().ClearAllData(random() % 2 == 0);
         }},
    };
    witness.isPlaying = true;
    for (;;) {
        const auto& [name, move] = moves[random() % std::size(moves)];
        // Set before the move runs, so that the parent can name the move that the kill
        // interrupted.
        witness.doing = name;
        move();
    }
}

}  // namespace

int main(int argc, char** argv) {
    const int count = argc > 1 ? std::atoi(argv[1]) : 500;
    // The data goes into a folder of its own below the given one, so the removal on the next line
    // leaves other files there alone.
    const std::string folder = std::filesystem::absolute(argc > 2 ? argv[2] : "build/bench-kills").string() + "/data";
    std::filesystem::remove_all(folder);
    // Shared and anonymous memory: the parent sees what the game writes, and it outlasts the
    // killed process.
    auto* witness = static_cast<Witness*>(
        mmap(nullptr, sizeof(Witness), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    std::construct_at(witness)->ticks = UtcTime(2026, 3, 2, 10).Ticks();

    // Each amount is saved to the cent; the cheapest thing costs hundreds.
    constexpr double Rounding = 1;
    std::mt19937 random(std::random_device{}());
    std::map<std::string, int> kills;
    int faults = 0;
    double before = 0;
    // One start more than kills: it checks the last.
    for (int life = 0; life <= count; ++life) {
        // Copied before the fork, since the new life soon overwrites it with its own moves.
        const std::string last = witness->doing;
        const auto seed = static_cast<unsigned>(random());
        // Still true from the life before; unless it is reset ahead of the fork, the parent would
        // not wait for the new start.
        witness->isPlaying = false;
        const pid_t game = fork();
        if (game == 0) Play(*witness, folder, seed);
        int status = 0;
        // Waits for the game to be ready and looks each millisecond whether it has ended by
        // itself, as a game that cannot load its save would otherwise be waited for without end.
        while (!witness->isPlaying) {
            if (waitpid(game, &status, WNOHANG) == game) {
                std::cout << "The game did not start after a kill during " << last << std::endl;
                return 1;
            }
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // Up to 60 ms, drawn in microseconds, so that the kill can fall into the middle of any
        // move.
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 60'000));
        kill(game, SIGKILL);
        waitpid(game, &status, 0);
        // The first start follows no kill, so it is left out and the numbers add up to the count.
        if (life > 0) ++kills[last];
        const double surplus = witness->surplus;
        // An imbalance stays in the save and shows up again at each later start. It counts only
        // when it differs from the last one: -500 at two starts in a row is one fault, and a
        // return to 0 is none.
        const bool isNewFault = std::abs(surplus) > Rounding && std::abs(surplus - before) > Rounding;
        // Any other ending means that the game broke down by itself before the signal reached it.
        if (isNewFault || WTERMSIG(status) != SIGKILL) {
            ++faults;
            std::cout << "Start " << life << ", after " << last << ": surplus " << surplus << ", status " << status
                      << std::endl;
        }
        before = surplus;
    }
    for (const auto& [doing, times] : kills)
        std::cout << times << " kills during " << doing << '\n';
    std::cout << count << " kills, " << faults << " out of balance" << std::endl;
    return faults == 0 ? 0 : 1;
}
