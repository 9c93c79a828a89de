#pragma once

#include <string>

#include "core/config/Catalogue.h"
#include "possessions/collections/ItemType.h"

namespace Korvane::Tessivar::Game {

/// A coin, painting, unique item, piece of jewellery or stamp, owned or for sale.
class CollectionItemInfo {
public:
    int Id = 0;
    /// Localisation key of the name.
    std::string NameID;
    std::string enName;
    std::string ruName;
    double price = 0;
    /// Picture name, empty for none.
    std::string ImageName;
    bool IsBought = false;
    ItemType Type = ItemType::coin;

    /// The name in the player's language.
    std::string GetName() const;
    double SellPrice() const { return price * 86 / 100; }

    friend void Describe(Fields<CollectionItemInfo>& fields);
};

using CollectionItemValuesContainer = Catalogue<CollectionItemInfo>;

namespace Settings {
extern const ConfigFile<CollectionItemValuesContainer> coinsValuesContainer;
extern const ConfigFile<CollectionItemValuesContainer> paintingsContainer;
extern const ConfigFile<CollectionItemValuesContainer> uniqueItemsContainer;
extern const ConfigFile<CollectionItemValuesContainer> jewelryContainer;
extern const ConfigFile<CollectionItemValuesContainer> stampsContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
