#include <algorithm>

#include "core/BalanceCounter.h"
#include "daily/DailyCatalogue.h"
#include "daily/DailyEvents.h"
#include "residence/Residence.h"

namespace Korvane::Tessivar::Game {
namespace {

std::function<bool()> OwningResidence(std::function<bool(Residence&)> fits) {
    return [fits] { return Residence::Owned() && fits(*Residence::Owned()); };
}

bool IsAnyExpansionInReach(const auto& expansions) {
    return std::ranges::any_of(expansions, [](const auto& each) { return DailyChallenge::IsInReach(each.Cost); });
}

void AddResource(DailyKinds& kinds, int expandId, int buyId, ResourceType type, const char* name) {
    const auto isOurs = [type](ResourceType resource, auto...) { return resource == type; };
    kinds.Add(expandId)
        .Counts(DailyEvents::OnResidenceVaultExpanded, isOurs)
        .Needs(OwningResidence([type](Residence& home) {
            const PreciousResource& resource = home.ResidenceVault().Of(type);
            return !resource.IsExpandLimitReached() && IsAnyExpansionInReach(resource.Info.ExpandInfo);
        }))
        .Names(name);
    kinds.Add(buyId)
        .Counts(DailyEvents::OnResidenceResourceBought, isOurs)
        .Needs(OwningResidence([type](Residence& home) { return home.ResidenceVault().Of(type).AvailableToBuy() > 0; }))
        .Names(name);
}

void AddPersonnel(DailyKinds& kinds, int id, PersonnelType type) {
    kinds.Add(id)
        .Counts(DailyEvents::OnResidencePersonnelExpanded, [type](PersonnelType grown) { return grown == type; })
        .Needs(OwningResidence([type](Residence& home) {
            const Personnel& personnel = home.GetPersonnel(type);
            return !personnel.IsComplete() && IsAnyExpansionInReach(personnel.ExpansionsInfo());
        }));
}

}  // namespace

void AddResidenceChallenges(DailyKinds& kinds) {
    kinds.Add(77).Counts(DailyEvents::OnResidenceBought).Needs([] { return !Residence::Owned(); }).Suits([] {
        return BalanceCounter::Instance->Balance > 500'000'000;
    });
    kinds.Add(78)
        .Counts(BalanceCounter::Instance->OnResidenceImprovementBought)
        .Needs(OwningResidence([](Residence& home) {
            const auto left = home.Improvements().ForSale();
            return !left.empty() && DailyChallenge::IsInReach(left.front().Cost);
        }));
    AddResource(kinds, 79, 82, ResourceType::Silver, "silver");
    AddResource(kinds, 80, 83, ResourceType::Gold, "gold");
    AddResource(kinds, 81, 84, ResourceType::Diamonds, "diamonds");
    AddPersonnel(kinds, 85, PersonnelType::Security);
    AddPersonnel(kinds, 86, PersonnelType::Staff);
}

}  // namespace Korvane::Tessivar::Game
