/*
 * Tells the config which keys fill the records of stocks, coins and buildings and which rules
 * their values must meet. A rule about a single value hangs on its field, while rules that compare
 * values or entries sit in the `Check` callbacks. These add what they find to the report and go on
 * where they can, so one load can name several mistakes.
 */
#include <map>

#include "core/config/Fields.h"
#include "markets/CryptocurrencyInfo.h"
#include "markets/Currency.h"
#include "markets/RealEstateBuildingInfo.h"
#include "markets/StockInfo.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<StockParams>& fields) {
    fields("Bounds", &StockParams::Bounds).AboveZero();
    fields("Step", &StockParams::Step).AboveZero();
    fields("UpdatePeriod", &StockParams::UpdatePeriod).AboveZero();
    fields("StackSize", &StockParams::StackSize).AboveZero();
}

void Describe(Fields<StockInfo>& fields) {
    fields("Title", &StockInfo::Title).Required().Unique();
    // `TradedAsset` throws for a row whose price or number of lots is not above zero, so both are
    // held to that here already.
    fields("LotsCount", &StockInfo::LotsCount).AboveZero();
    fields("DividendPercent", &StockInfo::DividendPercent);
    fields("DeclaredPrice", &StockInfo::DeclaredPrice).AboveZero();
    fields("Image", &StockInfo::Image).Required().Picture();
}

void Describe(Fields<StockValueContainer>& fields) {
    fields("stocks", &StockValueContainer::_stocks).Required();
}

void Describe(Fields<CryptocurrencyInfo>& fields) {
    fields("Title", &CryptocurrencyInfo::Title).Required().Unique();
    fields("ShortTitle", &CryptocurrencyInfo::ShortTitle).Required().Unique();
    fields("LotsCount", &CryptocurrencyInfo::LotsCount).AboveZero();
    fields("Volatility", &CryptocurrencyInfo::Volatility).AboveZero();
    fields("DeclaredPrice", &CryptocurrencyInfo::DeclaredPrice).AboveZero();
    fields("Image", &CryptocurrencyInfo::Image).Required().Picture();
}

void Describe(Fields<CryptocurrencyValueContainer>& fields) {
    fields("cryptocurrencies", &CryptocurrencyValueContainer::_cryptocurrencies).Required();
    fields.Check([](CryptocurrencyValueContainer& coins, const Place& place, ConfigReport& report) {
        std::map<std::string, std::string> titles;
        for (const auto& coin : coins._cryptocurrencies)
            titles[coin->ShortTitle] = coin->Title;
        // This must come before the lookups by `[]` below: they insert an empty entry for a
        // missing title, which would then count as present here.
        for (const auto& [currency, name] : EnumNames(Currency{})) {
            if (!titles.contains(name)) report.Add(place, "has no coin with the short title " + std::string(name));
        }
        // The prices of NFTs are found by these titles.
        if (titles["ETH"] != "Ethereum") report.Add(place, "must call ETH Ethereum");
        // A missing coin reads as an empty title, so it fails this comparison as well.
        if (titles["TRB"] != "TRB") report.Add(place, "must call TRB TRB");
    });
}

void Describe(Fields<RealEstateBuldingUpgrade>& fields) {
    // `GetName` looks the shown name up under this id, so it is a text key and not the text
    // itself.
    fields("nameId", &RealEstateBuldingUpgrade::nameId).Required().Key();
    fields("upgradePrice", &RealEstateBuldingUpgrade::upgradePrice).AboveZero();
    fields("upgradeImage", &RealEstateBuldingUpgrade::upgradeImage).Required().Picture();
    fields("upgradeType", &RealEstateBuldingUpgrade::upgradeType).Required();
}

void Describe(Fields<RealEstateBuildingInfo>& fields) {
    fields("BuildingCity", &RealEstateBuildingInfo::BuildingCity);
    fields("BuildingCountry", &RealEstateBuildingInfo::BuildingCountry).Required();
    fields("buildingPrice", &RealEstateBuildingInfo::buildingPrice).AboveZero();
    fields("buildingType", &RealEstateBuildingInfo::buildingType).Required();
    fields("buildingImage", &RealEstateBuildingInfo::buildingImage).Required().Unique().Picture();
    fields("ImageName", &RealEstateBuildingInfo::ImageName);
    fields("AvailableForPurchase", &RealEstateBuildingInfo::AvailableForPurchase);
    fields("EventType", &RealEstateBuildingInfo::EventType);
    fields.Check([](RealEstateBuildingInfo& building, const Place& place, ConfigReport& report) {
        // The gap is filled before the comparison, or an omitted name would be reported. With the
        // picture "house", an empty `ImageName` becomes "house" and passes, while "villa" is
        // reported.
        if (building.ImageName.empty()) building.ImageName = building.buildingImage;
        if (building.ImageName != building.buildingImage) {
            report.Add(place.Member("ImageName"), "must be the name of the picture");
        }
    });
}

void Describe(Fields<RealEstatevaluesContainer>& fields) {
    fields("Items", &RealEstatevaluesContainer::Items).Required();
    // Places in the list have a meaning: the bundle stands at `First`, the New Year buildings
    // follow it up to but not including `End`, and the rest are ordinary. If `First` were 10 and
    // `End` 13, place 10 would be the bundle and 11 and 12 the New Year. New buildings can be
    // appended freely, but one inserted before `End` shifts the fixed places.
    fields.Check([](RealEstatevaluesContainer& buildings, const Place& place, ConfigReport& report) {
        constexpr std::size_t First = RealEstatevaluesContainer::BundlePosition;
        constexpr std::size_t End =
            RealEstatevaluesContainer::FirstNewYearPosition + RealEstatevaluesContainer::NewYearCount;
        // A list this short lacks some of the fixed places, so only its size is reported and not
        // every building that stands wrong as a result.
        if (buildings.Items.size() < End) {
            return report.Add(place, "must hold at least " + std::to_string(End) + " buildings");
        }
        for (std::size_t i = 0; i < buildings.Items.size(); ++i) {
            const RealEstateBuildingInfo& building = *buildings.Items[i];
            const std::string name = "Items[" + std::to_string(i) + "]";
            const bool isNewYear = i > First && i < End;
            const bool isForSale = i < First || i >= End;
            // Only one direction is checked: an ordinary building may be withdrawn from sale
            // without a report.
            if (building.AvailableForPurchase && !isForSale) {
                report.Add(place.Member(name.c_str()), "belongs to the bundle or the New Year and may not be for sale");
            }
            // This works both ways: a New Year building at another place is reported, the bundle's
            // place included, and so is any other building at a New Year place.
            if ((building.EventType == AssociatedEventType::NewYear) != isNewYear) {
                report.Add(place.Member(name.c_str()),
                           isNewYear ? "must be of the New Year" : "may not be of the New Year");
            }
        }
    });
}

}  // namespace Korvane::Tessivar::Game
