/*
 * Puts a super business on its profile screen by handing it to the stages view, and makes a sample
 * space agency to show.
 */
#include "business/super/screens/SuperBusinessView.h"

#include "business/super/SuperBusiness.h"
#include "business/super/screens/SuperStagesView.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(SuperBusinessView);

void SuperBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("stages", _stages);
}

void SuperBusinessView::SetupView() {
    _stages->Show(Business<SuperBusiness>());
}

std::shared_ptr<IBusiness> SuperBusinessView::MakePrepared() const {
    SuperBusinessesDataTable row = SpaceAgencyBusiness::NewRow(0);
    row.Title = "Far Horizon Rockets of the Old Harbour";
    // The investment is read before the stage goes up, so the builds from stages 1, 2 and 3 are
    // added: 1.02 billion in all, which fits a business at stage 4.
    for (; row.Stage < 4; ++row.Stage)
        row.Capitalization += SuperBusinessValues::Of(BusinessType::SpaceAgency).BuildFrom(row.Stage).investments;
    return std::make_shared<SpaceAgencyBusiness>(row);
}

}  // namespace Korvane::Tessivar::Game
