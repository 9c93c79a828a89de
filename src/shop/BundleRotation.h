#pragma once

#include <vector>

#include "engine/time/Instant.h"
#include "shop/ShopProduct.h"

namespace Velloria::JsonUtility {
class JsonFields;
}

namespace Korvane::Tessivar::Game {

/// Which bundles the player owns, and which one the shop offers: every 48 hours the next that he lacks.
class BundleRotation {
public:
    static constexpr int None = -1;
    static constexpr TimeSpan Period = TimeSpan::FromHours(48);

    /// At the start of the game.
    void Load();
    /// The save was wiped or replaced. What is owned is the new save's; the bundle on offer and its time stay the
    /// device's.
    void Reload();
    /// Part of a wipe: nothing is owned, and the first offer is on again.
    static void ResetBundles();
    /// Follows that in a wipe which takes the tickets too.
    static void ForgetKeptTickets();
    /// A wipe has taken the bundle and left the player its tickets.
    static bool WereTicketsKept(int bundle);

    /// Its number, or `None` when there is none left.
    int CurrentBundle() const;
    /// Until the next one comes.
    TimeSpan GetBundleTime() const;
    /// A new player's first bundle holds a fixed sum.
    static bool IsFirstOffer();
    bool IsOwned(int bundle) const;

    /// Part of the commit that grants it. The next bundle follows for the rest of the period.
    void Record(int bundle, const Goods& goods);
    /// Moves on when the period is over, and tells whether it was.
    bool CheckBundleTimer();
    /// Keeps the time from which the bundle may be pressed on the player next; for each time the store is ready.
    void UpdatePopupSchedule() const;

private:
    struct PurchasedBundle : Goods {
        int id = 0;
        void Describe(Velloria::JsonUtility::JsonFields& fields);
    };

    static std::vector<PurchasedBundle> ReadOwned();
    void LoadOwned();
    void UpdateBundles();
    /// To the next bundle that is not owned.
    void MoveOn();
    void Save() const;

    std::vector<PurchasedBundle> _boughtBundles;
    /// In the order of the rotation, or `None`.
    int _position = None;
    UtcTime _periodEnd;
};

}  // namespace Korvane::Tessivar::Game
