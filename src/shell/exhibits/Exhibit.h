#pragma once

#include <functional>
#include <string>
#include <tuple>
#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/ThemeColour.h"

namespace Korvane::Tessivar::Game {

/// A possession as a cell shows it, whatever its kind. Texts are in the player's language; a cell leaves out what is
/// empty and what its layout has no place for.
struct Exhibit {
    /// What it stands for. Only compared: `open` keeps it alive.
    const void* record = nullptr;
    std::string name = {};
    std::string detail = {};
    std::string price = {};
    /// The picture of the coin that the price is in; none for money.
    std::string coin = {};
    /// While it is locked, that of an empty holder.
    std::string picture = {};
    ThemeColour colour = "accent";
    bool isLocked = false;
    bool isTooDear = false;
    /// Chosen, earned or complete.
    bool isMarked = false;
    /// What a tap does.
    std::function<void()> open = {};

    bool operator==(const Exhibit& other) const { return Look() == other.Look(); }

private:
    std::tuple<const void*, const std::string&, const std::string&, const std::string&, const std::string&,
               const ThemeColour&, bool, bool, bool>
    Look() const {
        return {record, name, detail, price, picture, colour, isLocked, isTooDear, isMarked};
    }
};

using Exhibits = std::vector<Exhibit>;

/// "$ 1,500,000": how lists and panels write a price.
std::string WholeAmount(double money);
/// Whether the balance falls short of the price.
bool IsTooDear(double price);

}  // namespace Korvane::Tessivar::Game
