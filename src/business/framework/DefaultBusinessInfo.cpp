#include "business/framework/DefaultBusinessInfo.h"

#include "core/BalanceCounter.h"
#include "engine/text/Utf8.h"
#include "engine/time/Clock.h"
#include "save/SavedTime.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

DefaultBusinessInfo::DefaultBusinessInfo() : _openTime(Clock::UtcNow()) {}

std::string DefaultBusinessInfo::Name() const {
    return VerifyEmptyName(_name) ? Localization::Localize(DefaultNameKey()) : _name;
}

bool DefaultBusinessInfo::VerifyEmptyName(const std::string& name) {
    return Utf8::Trim(name).empty();
}

UtcTime DefaultBusinessInfo::ToStartTime(std::int64_t saved, TimeSpan duration) {
    if (!IsTimeLeft(saved)) return DataBase::SavedTime::Read(saved, DataBase::TimeForm::LocalTicks);
    return BalanceCounter::Instance->LastUpdateTime + TimeSpan::FromMilliseconds(static_cast<double>(saved)) - duration;
}

}  // namespace Korvane::Tessivar::Game
