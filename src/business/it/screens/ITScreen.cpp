/*
 * Supplies what the IT screens share: a ready-made company with staff, offers and projects, and
 * the lookups that turn a position into a text key or a portrait and an amount into marked text.
 * The company is put together from a filled ITBusinessInfo and a table row, both handed to the
 * constructor at the end.
 */
#include "business/it/screens/ITScreen.h"

#include "business/it/ITStaffContainer.h"
#include "core/StringFormatter.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

std::shared_ptr<ITBusiness> MakePreparedITCompany() {
    ITBusinessInfo info;
    int id = 0;
    // Employees and offers draw from one counter, so no id occurs twice; the first person gets 1.
    const auto next = [&id](ITEmployeeCode position) {
        ITEmployeeDataTable person = ITEmployee::Draw(position);
        person.Id = ++id;
        return person;
    };
    for (int i = 0; i < 300; ++i) {
        for (const ITEmployeeCode position : ITPositions)
            info.Employees.push_back(next(position));
    }
    // Offer number i takes position number i, so ITPositions needs at least OfferCount entries.
    for (int i = 0; i < ITBusiness::OfferCount; ++i)
        info.EmployeeOffers.push_back(next(ITPositions[static_cast<std::size_t>(i)]));
    for (const ITProjectTemplate& project : Settings::ITProjectsContainer->itProjects) {
        // Taken before the project is added, so numbers start at 1. The number also serves as the
        // id of the project's only employee, who exists because the employees got their ids first,
        // from 1 up.
        const int number = static_cast<int>(info.Projects.size()) + 1;
        // The end lies 40% of the duration ahead: 50 gives 20 minutes from now. Odd numbers are
        // completed and even ones still run, so both states occur as soon as there are two
        // projects.
        info.Projects.push_back({.Id = number,
                                 .NameKey = project.NameKey,
                                 .Cost = project.Cost,
                                 .ImageName = project.ImageName,
                                 .EndProjectTime = Clock::UtcNow() + TimeSpan::FromMinutes(project.Duration * 0.4),
                                 .EmployeesID = {number},
                                 .IsCompleted = number % 2 == 1});
    }
    ItCompaniesDataTable row = ITBusiness::NewRow(0);
    row.Title = "Lighthouse Software & Consulting";
    row.MaxCapacity = 2325;
    row.AllTimeEarnings = 684'210.5;
    return std::make_shared<ITBusiness>(row, std::move(info));
}

std::string GetTeamPositionKeyByCode(ITEmployeeCode code) {
    switch (code) {
        case ITEmployeeCode::JUNIOR:
            return "junior_developers";
        case ITEmployeeCode::MIDDLE:
            return "middle_developers";
        case ITEmployeeCode::SENIOR:
            return "senior_developers";
        case ITEmployeeCode::DESIGNER:
            return "designers";
        case ITEmployeeCode::TEAM_LEAD:
            return "team_leaders";
        case ITEmployeeCode::TESTER:
            return "testers";
        case ITEmployeeCode::DEVELOPER:
            return "developers";
    }
    // Reached only by a value that is none of the cases above.
    throw std::out_of_range("code");
}

const std::string& PortraitOf(ITEmployeeCode position) {
    // The enumerator's number is the index, so the portraits must stand in the order of the enum.
    return Settings::ITStaffContainer->positionPortraits.at(static_cast<std::size_t>(position));
}

std::string MarkWholeAmount(double amount) {
    return MarkAmount(StringFormatter::GetCurrencyFormatString(amount, false));
}

}  // namespace Korvane::Tessivar::Game
