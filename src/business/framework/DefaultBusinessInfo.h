#pragma once

#include <cstdint>

#include "business/framework/IBusinessInfo.h"

namespace Korvane::Tessivar::Game {

/// Base of every business record: what all kinds have in common, and the conventions of their rows. Times are saved as
/// ticks of the local time, money with two decimals.
class DefaultBusinessInfo : public IBusinessInfo {
public:
    /// A business that opens now.
    DefaultBusinessInfo();
    explicit DefaultBusinessInfo(UtcTime openTime) : _openTime(openTime) {}

    int Id() const override { return _id; }
    void SetId(int id) override { _id = id; }
    std::string Name() const override;
    /// What the player typed.
    const std::string& GivenName() const { return _name; }
    void SetBusinessName(const std::string& name) override { _name = name; }
    UtcTime OpenTime() const override { return _openTime; }
    void SetOpenTime(UtcTime time) override { _openTime = time; }

    virtual bool RemoveFromDB(DataBase::DatabaseService& service) = 0;

    /// Only white space: the player gave no name.
    static bool VerifyEmptyName(const std::string& name);

protected:
    /// Old saves hold the milliseconds that a timer had left in place of the time of its start. 0 is no time at all.
    static bool IsTimeLeft(std::int64_t saved) { return saved > 0 && saved <= 10'000'000'000'000; }
    /// The start of a timer that runs for `duration`, from a saved value of either form.
    static UtcTime ToStartTime(std::int64_t saved, TimeSpan duration);

private:
    int _id = 0;
    std::string _name;
    UtcTime _openTime;
};

}  // namespace Korvane::Tessivar::Game
