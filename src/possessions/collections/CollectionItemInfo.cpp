#include "possessions/collections/CollectionItemInfo.h"

#include "core/config/Fields.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string CollectionItemInfo::GetName() const {
    return Localization::Localize(NameID);
}

void Describe(Fields<CollectionItemInfo>& fields) {
    fields("Type", &CollectionItemInfo::Type);
    fields("NameID", &CollectionItemInfo::NameID).Required().Unique().Key();
    fields("enName", &CollectionItemInfo::enName).Required().Unique();
    fields("ruName", &CollectionItemInfo::ruName).Required();
    fields("price", &CollectionItemInfo::price).AboveZero();
    fields("ImageName", &CollectionItemInfo::ImageName).Required().Unique().Picture();
}

namespace {

template <ItemType Type>
void CheckType(CollectionItemValuesContainer& container, const Place& place, ConfigReport& report) {
    for (const auto& item : container.Items) {
        if (item->Type != Type) report.Add(place.Member(item->enName.c_str()), "must have the Type " + NameOf(Type));
    }
}

}  // namespace

const ConfigFile<CollectionItemValuesContainer> Settings::coinsValuesContainer("CoinsValuesContainer",
                                                                               CheckType<ItemType::coin>);
const ConfigFile<CollectionItemValuesContainer> Settings::paintingsContainer("PaintingsContainer",
                                                                             CheckType<ItemType::painting>);
const ConfigFile<CollectionItemValuesContainer> Settings::uniqueItemsContainer("UniqueItemsContainer",
                                                                               CheckType<ItemType::unique_item>);
const ConfigFile<CollectionItemValuesContainer> Settings::jewelryContainer("JewelryContainer",
                                                                           CheckType<ItemType::jewelry>);
const ConfigFile<CollectionItemValuesContainer> Settings::stampsContainer("StampsContainer",
                                                                          CheckType<ItemType::stamp>);

}  // namespace Korvane::Tessivar::Game
