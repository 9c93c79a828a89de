#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Shows until when the player's bank card is valid. It is renewed in time: `<label component="BankCardExpireDateView"
/// set-key="card_valid_until"/>`, where the date takes the key's place {0}.
class BankCardExpireDateView : public View {
public:
    static constexpr const char* ExpireDatePrefsKey = "bank_card_expire_year_month";
    static constexpr int YearsUntilExpire = 2;
    static constexpr int YearMonthScale = 100;

    /// The month in which it ends; one that has passed is replaced.
    static int EnsureExpireYearMonth();
    static int PackYearMonth(LocalTime date) { return date.Year() * YearMonthScale + date.Month(); }
    /// "03/27"
    static std::string FormatExpireDate(int yearMonth);

    void Bind(Binder& find) override { find.Setting("key", _key); }
    void OnCreated() override;

private:
    std::string _key;
};

}  // namespace Korvane::Tessivar::Game
