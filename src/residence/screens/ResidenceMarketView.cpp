/*
 * Lists the mansions and carries out the deal for the one that is picked. An entry hands its
 * mansion to ResidenceInfoView::Open, and UpdateView then decides whether the case is a first
 * purchase, a move or no offer at all. MakeDeal buys or moves depending on whether there is a
 * residence. Both screens point into the mansion list of the settings, and the player's own
 * mansion is recognised by its address.
 */
#include "residence/screens/ResidenceMarketView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/exhibits/ExhibitList.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/TradeFeet.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/LocalizationText.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ResidenceMarketView);
REGISTER_COMPONENT(ResidenceInfoView);

namespace {

// The null test comes first because the other lines use the residence. The last one compares
// addresses, so a copy of the player's own mansion would get the hint "relocation_only_up".
const char* HintKey(const Residence* residence, const ResidenceInfo& mansion) {
    if (!residence) return "residence_pitch";
    if (residence->CanMoveTo(mansion)) return "relocation_hint";
    return &residence->Mansion() == &mansion ? "relocation_here" : "relocation_only_up";
}

}  // namespace

void ResidenceMarketView::Bind(Binder& find) {
    find("mansions", _sellingMansions);
}

void ResidenceMarketView::MarkSeen(NotifierContainer& badges) {
    badges.SetSeenResidenceStatus();
}

void ResidenceMarketView::Redraw() {
    const std::shared_ptr<Residence>& residence = Residence::Owned();
    Exhibits mansions;
    for (const ResidenceInfo& mansion : Settings::ResidenceContainer->ResidencesInfo) {
        // A player with a residence has to cover the fee as well: with a cost of 1,000 and a fee
        // of 50, the test runs on 1,050. A mansion he cannot move to counts as too dear whatever
        // it costs. The address and the callback refer to the element in the settings, not to a
        // copy in the loop.
        mansions.push_back({.record = &mansion,
                            .name = Localize(mansion.NameCode),
                            .detail = Localize("improvements_room", mansion.MaxImprovementsQuantity),
                            .price = WholeAmount(mansion.Cost),
                            .picture = mansion.ProfilePictureName,
                            .colour = "sky",
                            .isTooDear = residence ? !residence->CanMoveTo(mansion) ||
                                                         IsTooDear(mansion.Cost + residence->RelocationFee())
                                                   : IsTooDear(mansion.Cost),
                            .isMarked = residence && &residence->Mansion() == &mansion,
                            .open = [&mansion] { ScreenOf<ResidenceInfoView>().Open(mansion); }});
    }
    _sellingMansions->Show(std::move(mansions));
}

void ResidenceInfoView::Bind(Binder& find) {
    find("picture", _mansionImage);
    find("name", _name);
    find("hint", _hint);
    find("price/value", _mansionPriceText);
    find("improvements/name", _improvementsNumText);
    find("relocationBlock", _relocationBlockInfo);
    find("relocation/value", _relocationCostText);
    find("foot", _foot);
    find("foot/buy", _buyButton);
    find("noMove", _noMove);
}

void ResidenceInfoView::Open(const ResidenceInfo& mansion) {
    // Has to be set before Present, since UpdateView reads it without a test.
    _residenceInfo = &mansion;
    Present(Residence::Owned());
}

void ResidenceInfoView::OpenPrepared() {
    _residenceInfo = &Settings::ResidenceContainer->ResidencesInfo.back();
    Present(PreparedResidence());
}

void ResidenceInfoView::UpdateView() {
    const ResidenceInfo& mansion = *_residenceInfo;
    // The residence may be null here, which means a first purchase.
    const bool isMove = _residence && _residence->CanMoveTo(mansion);
    // False for a player whose residence cannot move to this mansion, his own for instance. The
    // foot then gives way to the noMove block.
    const bool isOnOffer = isMove || !_residence;
    const double fee = isMove ? _residence->RelocationFee() : 0;
    _mansionImage->SetPicture(mansion.ProfilePictureName);
    _name->SetKey(mansion.NameCode);
    _hint->SetKey(HintKey(_residence.get(), mansion));
    _mansionPriceText->SetText(MarkAmount(WholeAmount(mansion.Cost)));
    _improvementsNumText->SetText(Localize("improvements_room", mansion.MaxImprovementsQuantity));
    _relocationBlockInfo->SetActive(isMove);
    _relocationCostText->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(fee)));
    _buyButton->Description().SetTranslationKey(_residence ? "relocate" : "buy");
    _foot->Object().SetActive(isOnOffer);
    _noMove->SetActive(!isOnOffer);
    // The label and the price both include the fee, so the player reads the same sum that the foot
    // works with. For a first purchase the fee is 0.
    _foot->Show(WholeAmount(mansion.Cost + fee),
                {.price = mansion.Cost + fee, .isPossible = isOnOffer, .buy = [this] { MakeDeal(); }});
}

void ResidenceInfoView::MakeDeal() {
    // Only the first purchase names an advert placement; a move passes none and so shows no
    // advert.
    const bool isDone = _residence
                            ? Deal([this] { return _residence->MoveToOtherResidence(*_residenceInfo); })
                            : Deal([this] { return Residence::Buy(*_residenceInfo); }, "InterstitialResidBuyMansion");
    // A deal that did not take place leaves the market where it was.
    if (isDone) ScreenOpener::Of(Screen<ResidenceMarketView>()).GetBack();
}

}  // namespace Korvane::Tessivar::Game
