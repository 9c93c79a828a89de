/*
 * Offers one bundle at a time from a fixed order and keeps the place in that order and the end of
 * the period in the preferences. Load fills the members that the other instance methods work on,
 * so it comes first, and lets UpdateBundles settle them against the clock and the owned list.
 * CheckBundleTimer and Record can both lead to MoveOn, which searches for the next bundle that is
 * not owned. A separate stored time, set through DelayOffer, holds back the purchase popup.
 */
#include "shop/BundleRotation.h"

#include <algorithm>
#include <array>

#include "core/PrefsService.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/text/Times.h"
#include "engine/time/Clock.h"
#include "lib/services/json/Json.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "save/SavedTime.h"
#include "shop/ShowPurchasePopupStatus.h"

namespace Korvane::Tessivar::Game {

using DataBase::SavedTime;

namespace {

// A position counts places in this array and is no bundle number: position 1 is bundle 4.
constexpr std::array<int, ShopProduct::BundleCount> BundleOrder = {1, 4, 2, 5, 3, 6};

constexpr const char* FirstOfferKey = "iap_first_offer_save";
constexpr const char* OfferDelayKey = "iap_offer_delay";
constexpr const char* PositionKey = "iap_bundle_save";
constexpr const char* BoughtKey = "iap_bundle_bought";
constexpr const char* PeriodEndKey = "iap_bundle_time";

std::string KeptTicketsKey(int bundle) {
    return "iap_bundle_tickets_kept_" + std::to_string(bundle);
}

// The stored text is local time, so its ticks are converted back to UTC, the reverse of WriteTime.
// A missing key and unreadable text both give nullopt.
std::optional<UtcTime> ReadTime(const char* key) {
    const auto time = Prefs().HasKey(key) ? ParseTime(Prefs().GetStringValue(key, "")) : std::nullopt;
    if (!time) return std::nullopt;
    return SavedTime::Read(time->Ticks(), DataBase::TimeForm::LocalTicks);
}

void WriteTime(const char* key, UtcTime time) {
    Prefs().SetStringValue(key, FormatTime(LocalTime(DataBase::LocalTicks(time)), {}, Culture::Invariant()));
}

void DelayOffer(int hours) {
    WriteTime(OfferDelayKey, Clock::UtcNow().AddHours(hours));
}

}  // namespace

void BundleRotation::PurchasedBundle::Describe(Velloria::JsonUtility::JsonFields& fields) {
    fields("id", id);
    fields("money", money);
    fields("tickets", tickets);
}

void BundleRotation::Load() {
    LoadOwned();
    // Has to run before UpdateBundles, whose Save writes PositionKey; after that the missing key
    // no longer tells a first start.
    if (!Prefs().HasKey(PositionKey) && GameData::NewPlayerStatus) Prefs().SetBoolValue(FirstOfferKey, true);
    _position = std::clamp(Prefs().GetIntValue(PositionKey, 0), None, ShopProduct::BundleCount - 1);
    _periodEnd = ReadTime(PeriodEndKey).value_or(Clock::UtcNow() + Period);
    UpdateBundles();
}

void BundleRotation::Reload() {
    LoadOwned();
    UpdateBundles();
}

std::vector<BundleRotation::PurchasedBundle> BundleRotation::ReadOwned() {
    const auto read =
        Velloria::JsonUtility::Json::Deserialize<std::vector<PurchasedBundle>>(Prefs().GetStringValue(BoughtKey, "[]"));
    if (!read) Log::Error("[IAP] The list of the owned bundles cannot be read");
    return read ? read.Value() : std::vector<PurchasedBundle>();
}

void BundleRotation::LoadOwned() {
    _boughtBundles = ReadOwned();
    for (const PurchasedBundle& bundle : _boughtBundles)
        Log::Info("own bundle " + std::to_string(bundle.id));
}

void BundleRotation::ResetBundles() {
    // The stored list tells which bundles to mark, so it is emptied only after this loop. A live
    // object keeps its own list until Reload.
    for (const PurchasedBundle& bundle : ReadOwned())
        Prefs().SetBoolValue(KeptTicketsKey(bundle.id), true);
    Prefs().SetStringValue(BoughtKey, "[]");
    Prefs().SetBoolValue(FirstOfferKey, true);
}

void BundleRotation::ForgetKeptTickets() {
    for (const int bundle : BundleOrder)
        Prefs().SetBoolValue(KeptTicketsKey(bundle), false);
}

bool BundleRotation::WereTicketsKept(int bundle) {
    return Prefs().GetBoolValue(KeptTicketsKey(bundle), false);
}

int BundleRotation::CurrentBundle() const {
    return _position == None ? None : BundleOrder[static_cast<std::size_t>(_position)];
}

TimeSpan BundleRotation::GetBundleTime() const {
    return _periodEnd - Clock::UtcNow();
}

bool BundleRotation::IsFirstOffer() {
    return Prefs().GetBoolValue(FirstOfferKey, false);
}

bool BundleRotation::IsOwned(int bundle) const {
    return std::ranges::count(_boughtBundles, bundle, &PurchasedBundle::id) > 0;
}

void BundleRotation::Record(int bundle, const Goods& goods) {
    // The copy is taken before anything changes, so an undone commit puts back list, position and
    // period end together.
    Database().IfUndone([this, before = *this] { *this = before; });
    _boughtBundles.push_back({goods, bundle});
    Prefs().SetStringValue(BoughtKey, Velloria::JsonUtility::Json::Serialize(_boughtBundles));
    // If MoveOn then wraps past the end of the order, its 24 hours replace these 12.
    DelayOffer(12);
    if (IsOwned(CurrentBundle())) MoveOn();
    Save();
}

bool BundleRotation::CheckBundleTimer() {
    // More than a whole period left means that the clock went back: 40 hours left and a clock set
    // back by 10 make 50, which UpdateBundles cuts to 48. The result is true then too, even if the
    // bundle stays.
    if (GetBundleTime() > TimeSpan() && GetBundleTime() <= Period) return false;
    UpdateBundles();
    return true;
}

void BundleRotation::UpdateBundles() {
    const UtcTime now = Clock::UtcNow();
    if (_periodEnd <= now || IsOwned(CurrentBundle())) {
        // However long ago the period ended, this is one move, and the new period counts from now.
        MoveOn();
        _periodEnd = now + Period;
    }
    // The clock may have been set back.
    _periodEnd = std::min(_periodEnd, now + Period);
    Save();
}

void BundleRotation::MoveOn() {
    if (IsFirstOffer()) Prefs().SetBoolValue(FirstOfferKey, false);
    const int from = std::exchange(_position, None);
    // From position 4 the candidates 5 to 10 give 5, 0, 1, 2, 3, 4: the present bundle is tried
    // last and stays if it alone is not owned. From None, which is -1, they are 0 to 5. When all
    // are owned, _position keeps the None set above.
    for (int candidate = from + 1; candidate <= from + ShopProduct::BundleCount; ++candidate) {
        const int position = candidate % ShopProduct::BundleCount;
        if (IsOwned(BundleOrder[static_cast<std::size_t>(position)])) continue;
        if (position != candidate) DelayOffer(24);
        _position = position;
        return;
    }
}

void BundleRotation::Save() const {
    Prefs().SetIntValue(PositionKey, _position);
    WriteTime(PeriodEndKey, _periodEnd);
}

void BundleRotation::UpdatePopupSchedule() const {
    using enum ShowPurchasePopupStatus;
    auto status = static_cast<ShowPurchasePopupStatus>(GameData::ShowBundlePurchasePopupStatus.Get());
    if (status == Undefined) {
        status = GameData::NewPlayerStatus ? NewPlayerDelay : OldPlayerDelay;
        if (!Prefs().HasKey(OfferDelayKey)) DelayOffer(status == NewPlayerDelay ? 12 : 0);
    }
    const bool isDue = status == Show || ReadTime(OfferDelayKey).value_or(UtcTime()) <= Clock::UtcNow();
    // Without a bundle or a connection the stored time is left alone, so a due offer is still due
    // at the next call.
    if (isDue && _position != None && Device::IsOnline()) {
        if (status != Show) DelayOffer(6);
        status = OldPlayerDelay;
    }
    GameData::ShowBundlePurchasePopupStatus = static_cast<int>(status);
}

}  // namespace Korvane::Tessivar::Game
