#pragma once

#include <memory>
#include <vector>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {
class CollectionItemInfo;
class IslandInfo;
class NFTInfo;
class RealEstateBuildingInfo;
class SettingsContainer;
}  // namespace Korvane::Tessivar::Game

namespace Korvane::Tessivar::DataBase {

class Connection;

/// Copies the catalogues that the game trades in into a new save file. Every failure throws.
void SeedCatalogues(Connection& connection, const Game::SettingsContainer& settings);

// The parts of it. Each entry gets its position in the list, counted from 1, as its id.
template <class T>
using Entries = std::vector<std::shared_ptr<T>>;

void AddStocksToDB(Connection& connection, const Game::SettingsContainer& settings);
void AddCryptocurrencyToDB(Connection& connection, const Game::SettingsContainer& settings);
void AddRealEstateBuildingsListToDB(Connection& connection, const Entries<Game::RealEstateBuildingInfo>& buildings);
void AddSportClubPlayers(Connection& connection, const Game::SettingsContainer& settings);
void AddItemsToDB(Connection& connection, const Entries<Game::CollectionItemInfo>& items);
void AddIslandsToDB(Connection& connection, const Entries<Game::IslandInfo>& islands);
void AddNFTToDB(Connection& connection, const Entries<Game::NFTInfo>& items);
void AddInsigniaToDB(Connection& connection, const Game::SettingsContainer& settings);

}  // namespace Korvane::Tessivar::DataBase
