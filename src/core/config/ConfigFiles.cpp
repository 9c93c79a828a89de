#include "core/config/ConfigFiles.h"

#include <map>
#include <set>

#include "core/config/Fields.h"
#include "core/settings/SettingsContainer.h"
#include "engine/storage/Resources.h"

namespace Korvane::Tessivar::Game {

namespace {

std::string Join(const std::vector<std::string>& problems) {
    std::string text = "The configuration is damaged:";
    for (const std::string& problem : problems)
        text += "\n  " + problem;
    return text;
}

class ConfigReader {
public:
    ConfigReader(const ConfigSource& source, ConfigReport& report) : _source(source), _report(report) {}

    template <class Container>
    void Read(const std::string& name, Container& container) {
        const std::string fileName = name + ".json";
        const Place place{nullptr, fileName.c_str()};
        const std::optional<std::string> text = _source(fileName);
        if (!text) return _report.Add(place, "cannot be read");
        try {
            ReadValue(Json::parse(*text), container, place, _report);
        } catch (const Json::exception& error) {
            _report.Add(place, error.what());
        }
    }

private:
    const ConfigSource& _source;
    ConfigReport& _report;
};

// What one file says about another, or what depends on which file it is.

void CheckItemTypes(const char* file, const CollectionItemValuesContainer& container, ItemType type,
                    ConfigReport& report) {
    const Place place{nullptr, file};
    for (const auto& item : container.Items) {
        if (item->Type != type) report.Add(place.Member(item->enName.c_str()), "must have the Type " + NameOf(type));
    }
}

void CheckNfts(const char* file, const NFTValuesContainer& container, const std::string& collection, Currency currency,
               ConfigReport& report) {
    const Place place{nullptr, file};
    for (const auto& nft : container.Items) {
        if (nft->Collection == collection && nft->Currency == currency) continue;
        report.Add(place.Member(nft->Name.c_str()), "must be of \"" + collection + "\" and cost " + NameOf(currency));
    }
}

void CheckUpgrades(const SettingsContainer& settings, ConfigReport& report) {
    constexpr int SlotsOfABuilding = 5;
    std::map<int, int> upgrades;
    for (const auto& upgrade : settings.RealEstateUpgradesContainer.Items)
        ++upgrades[upgrade->upgradeType];
    std::set<int> types;
    for (const auto& building : settings.RealEstateBuildingsContainer.Items)
        types.insert(building->buildingType);
    const Place place{nullptr, "RealEstateUpgradesContainer.json"};
    for (const int type : types) {
        if (upgrades[type] != SlotsOfABuilding) {
            report.Add(place, "must hold five upgrades of the type " + std::to_string(type));
        }
    }
}

void CheckBundles(const SettingsContainer& settings, ConfigReport& report) {
    const auto check = [&](const std::vector<std::string>& names, const auto& items, auto member) {
        for (const std::string& name : names) {
            const bool isKnown =
                std::any_of(items.begin(), items.end(), [&](const auto& item) { return (*item).*member == name; });
            if (!isKnown)
                report.Add(Place{nullptr, "BundleValuesContainer.json"}, "grants " + name + ", which does not exist");
        }
    };
    const ItemsContainer& items = settings.ItemsContainer;
    for (const auto& bundle : settings.BundleValuesContainer.Items) {
        check(bundle->carIDs, items.carValuesContainer.Items, &CarInfo::carImage);
        check(bundle->aircraftIDs, items.aircraftValuesContainer.Items, &TransportInfo::Image);
        check(bundle->yachtIDs, items.yachtValuesContainer.Items, &TransportInfo::Image);
        check(bundle->realEstateIDs, settings.RealEstateBuildingsContainer.Items, &RealEstateBuildingInfo::ImageName);
        check(bundle->islandIDs, items.islandsContainer.Items, &IslandInfo::NameID);
    }
}

template <class Record>
void SetParams(const std::vector<std::shared_ptr<Record>>& records, const std::shared_ptr<StockParams>& params) {
    for (const auto& record : records)
        record->Params = params;
}

}  // namespace

ConfigError::ConfigError(std::vector<std::string> problems)
    : std::runtime_error(Join(problems)), _problems(std::move(problems)) {}

std::optional<std::string> ReadConfigResource(const std::string& fileName) {
    return Resources::Read("config/" + fileName);
}

void LoadConfigFiles(SettingsContainer& settings, const ConfigSource& source, ConfigReferences* references) {
    ConfigReport report(references);
    ConfigReader files(source, report);
    ItemsContainer& items = settings.ItemsContainer;

    files.Read("SettingsContainer", settings);
    files.Read("AdditionalSlotsContainer", settings.additionalSlotsContainer);
    files.Read("ShopBusinessValuesContainer", settings.ShopContainer);
    files.Read("FactoryBusinessValuesContainer", settings.FactoryContainer);
    files.Read("FootballPlayersValuesContainer", settings.FootballPlayersValuesContainer);
    files.Read("SportClubValueContainer", settings.SportClubValueContainer);
    files.Read("FlagsContainer", settings.FlagsContainer);
    files.Read("RealEstateBuildingsContainer", settings.RealEstateBuildingsContainer);
    files.Read("RealEstateUpgradesContainer", settings.RealEstateUpgradesContainer);
    files.Read("StockValueContainer", settings.stockValueContainer);
    files.Read("StockParams", settings.stockParams);
    files.Read("CryptocurrencyValueContainer", settings.cryptocurrencyValueContainer);
    files.Read("CarValuesContainer", items.carValuesContainer);
    files.Read("AircraftValuesContainer", items.aircraftValuesContainer);
    files.Read("YachtValuesContainer", items.yachtValuesContainer);
    files.Read("CoinsValuesContainer", items.coinsValuesContainer);
    files.Read("PaintingsContainer", items.paintingsContainer);
    files.Read("UniqueItemsContainer", items.uniqueItemsContainer);
    files.Read("JewelryContainer", items.jewelryContainer);
    files.Read("StampsContainer", items.stampsContainer);
    files.Read("InsigniaContainer", items.insigniaContainer);
    files.Read("NftContainer1", items.nftContainer1);
    files.Read("NftContainer2", items.nftContainer2);
    files.Read("IslandsContainer", items.islandsContainer);
    files.Read("RetroCarsContainer", items.retroCarsContainer);
    files.Read("BankCardsValueContainer", settings.BankCardsValueContainer);
    files.Read("ReleaseNotesContainer", settings.ReleaseNotesContainer);
    files.Read("BundleValuesContainer", settings.BundleValuesContainer);
    files.Read("LogosContainer", settings.LogosContainer);
    files.Read("ForbesListValuesContainer", settings.ForbesListValuesContainer);
    // TODO(business): read the SuperBusinessConditionsListContainer of the merge window.

    SetParams(settings.stockValueContainer.GetStockInfoList(), settings.stockParams);
    SetParams(settings.cryptocurrencyValueContainer.GetCryptocurrencyInfoList(), settings.stockParams);
    CheckItemTypes("CoinsValuesContainer.json", items.coinsValuesContainer, ItemType::coin, report);
    CheckItemTypes("PaintingsContainer.json", items.paintingsContainer, ItemType::painting, report);
    CheckItemTypes("UniqueItemsContainer.json", items.uniqueItemsContainer, ItemType::unique_item, report);
    CheckItemTypes("JewelryContainer.json", items.jewelryContainer, ItemType::jewelry, report);
    CheckItemTypes("StampsContainer.json", items.stampsContainer, ItemType::stamp, report);
    CheckNfts("NftContainer1.json", items.nftContainer1, NFTInfo::FirstCollection, Currency::ETH, report);
    CheckNfts("NftContainer2.json", items.nftContainer2, NFTInfo::SecondCollection, Currency::TRB, report);
    CheckUpgrades(settings, report);
    CheckBundles(settings, report);

    if (!report.Problems().empty()) throw ConfigError(report.Problems());
}

}  // namespace Korvane::Tessivar::Game
