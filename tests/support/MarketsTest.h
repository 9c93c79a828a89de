#pragma once

#include "engine/base/Random.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "tests/support/EconomyTest.h"

/// The started economy with its markets.
class MarketsTest : public EconomyTest {
public:
    MarketsTest() {
        Engine::Random::Seed(1);
        Start();
    }

    static Korvane::Tessivar::Game::StockManager& Stocks() { return Economy().GetStockManager(); }
    static Korvane::Tessivar::Game::CryptocurrencyManager& Coins() { return Economy().GetCryptoManager(); }
    static Korvane::Tessivar::Game::RealEstate& Estate() { return Economy().GetRealEstate(); }

    /// The game is killed, and started again after a time.
    void Reopen(Engine::TimeSpan away = {}) {
        Kill();
        Engine::Clock::Advance(away);
        Start();
    }
};
