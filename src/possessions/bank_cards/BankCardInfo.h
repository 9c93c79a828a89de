#pragma once

#include <array>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/config/Catalogue.h"
#include "engine/drawing/Geometry.h"

namespace Korvane::Tessivar::Game {

/// Tiers of the bank card in rising order; no fortune unlocks the unique one. Badge keys hold the names.
enum class CardType { basic = 0, silver, gold, platinum, deluxe, diamond, unique };

constexpr auto EnumNames(CardType) {
    using enum CardType;
    return std::array{std::pair{basic, "basic"},       std::pair{silver, "silver"}, std::pair{gold, "gold"},
                      std::pair{platinum, "platinum"}, std::pair{deluxe, "deluxe"}, std::pair{diamond, "diamond"},
                      std::pair{unique, "unique"}};
}

/// One tier of the player's bank card.
class BankCardInfo {
public:
    /// Picture name.
    std::string CardBackground;
    /// Colours of the texts and of the amount on the card.
    Colour InfoColor;
    Colour NumberColor;
    /// Fortune at which the card unlocks.
    double RequiredMoney = 0;
    /// Shown as it stands; identifies the card.
    std::string Name;
    /// Localisation key of the description.
    std::string DescriptionId;
    CardType type = CardType::basic;

    friend void Describe(Fields<BankCardInfo>& fields);
};

/// The tiers from basic to diamond, each at the position of its type, and the unique card last. A card's position is
/// its id.
class BankCardsValueContainer {
public:
    std::vector<std::shared_ptr<BankCardInfo>> Items;

    /// The list itself.
    const std::vector<std::shared_ptr<BankCardInfo>>& GetItemsList() const { return Items; }

    friend void Describe(Fields<BankCardsValueContainer>& fields);
};

namespace Settings {
extern const ConfigFile<Game::BankCardsValueContainer> BankCardsValueContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
