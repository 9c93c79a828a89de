#pragma once

#include "business/it/ITBusiness.h"
#include "business/screens/BusinessScreen.h"

namespace Korvane::Tessivar::Game {

/// A grown company that lives in memory only: hundreds of people, offers, running and completed projects.
std::shared_ptr<ITBusiness> MakePreparedITCompany();

/// The localisation key of all who hold a position or belong to a group: "Designers".
std::string GetTeamPositionKeyByCode(ITEmployeeCode code);
/// The face that stands for a position.
const std::string& PortraitOf(ITEmployeeCode position);
/// Money without cents, its digits standing out.
std::string MarkWholeAmount(double amount);

/// Base of the screens of an IT company.
template <class Base = BusinessScreen>
class ITScreen : public Base {
protected:
    std::shared_ptr<ITBusiness> Company() const { return this->template Business<ITBusiness>(); }
    std::shared_ptr<IBusiness> MakePrepared() const override { return MakePreparedITCompany(); }
};

}  // namespace Korvane::Tessivar::Game
