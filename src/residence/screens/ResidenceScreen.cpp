/*
 * Gives the residence screens a common way to open, redraw and close a deal. Present stores the
 * residence and asks for a redraw, which reaches UpdateView only while the screen is open.
 * PreparedResidence builds sample data from the settings for screens opened without a player's
 * residence.
 */
#include "residence/screens/ResidenceScreen.h"

#include "business/framework/BusinessAdverts.h"
#include "engine/time/Clock.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {

void ResidenceScreen::Present(std::shared_ptr<Residence> residence) {
    // Stored first, so that a redraw set off by the steps below finds the new residence. The
    // change is marked last because Redraw does nothing before the screen is open.
    _residence = std::move(residence);
    FollowAnew();
    ScreenOpener::Of(*this).Activate(true);
    MarkChanged();
}

void ResidenceScreen::Follow() {
    RedrawOn(Residence::OnResidenceInfoChanged);
}

void ResidenceScreen::Redraw() {
    if (ScreenOpener::Of(*this).IsOpen()) UpdateView();
}

bool ResidenceScreen::Deal(const std::function<bool()>& operation, const std::string& placement) {
    bool isDone = false;
    // The result stays false when the operation is not run at all, so a caller takes a repeated
    // press for a deal that did not happen.
    ScreenOpener::Of(*this).ActOnce([&] { return isDone = operation(); });
    if (isDone && !placement.empty()) BusinessAdverts::ShowInterstitial(placement);
    return isDone;
}

std::shared_ptr<Residence> ResidenceScreen::PreparedResidence() {
    Residence::Row row;
    row.DataId = 4;
    row.ImprovementStage = 6;
    row.SecurityLevel = 42;
    row.StaffLevel = 24;
    row.IsStaffUpgrading = true;
    row.StaffUpgradeType = static_cast<int>(ExpandType::Large);
    row.StaffUpgradeFinishTime = Clock::UtcNow() + TimeSpan::FromHours(10);
    std::vector<PreciousResource::Row> resources;
    for (const ResourceInfo& info : Settings::ResidenceContainer->ResourcesInfo) {
        PreciousResource::Row& resource = resources.emplace_back();
        // Twelve blocks of room and seven in stock make the vault 7/12 full, about 58 %. The money
        // spent is 80 for each 100 of value at the settings' price, so the resource shows a gain.
        resource.Capacity = info.UnitsPerBlock() * 12;
        resource.Amount = info.UnitsPerBlock() * 7;
        resource.MoneySpentOnIt = static_cast<double>(resource.Amount) * info.Price * 0.8;
    }
    const auto residence = std::make_shared<Residence>(row, std::move(resources));
    for (const auto& resource : residence->ResidenceVault().PreciousResources())
        resource->BackgroundUpdate({});
    return residence;
}

}  // namespace Korvane::Tessivar::Game
