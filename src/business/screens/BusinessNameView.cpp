/*
 * Asks for a name and a payment in one window that serves opening, merging and renaming. Create,
 * Merge and Rename each store in _pay what is to happen with the name, then call Open to draw the
 * window. Confirm compares the price with the one shown and makes the offer, and Pay hands the
 * text to _pay. Whether _renamed is set decides the price, the colour and whether the name may be
 * left empty, so it has to be right before Open runs.
 */
#include "business/screens/BusinessNameView.h"

#include "business/framework/BusinessAdverts.h"
#include "business/framework/BusinessKind.h"
#include "business/framework/DefaultBusiness.h"
#include "business/screens/BusinessLook.h"
#include "business/screens/RandomBusinessNamesGetter.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Box.h"
#include "shell/payment/BuyOffer.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BusinessNameView);

void BusinessNameView::Bind(Binder& find) {
    find("picture", _picture);
    find("kindName", _kindName);
    find("question", _enterBusinessName);
    find("businessName", _businessName);
    find("insufficientFunds", _insufficientFunds);
    find("price", _businessCost);
    find("action", _action);
    find("confirm", _confirm);
    find.OnClick("randomName", this, &BusinessNameView::SetRandomName);
    find.OnClick("confirm", this, &BusinessNameView::Confirm);
}

void BusinessNameView::Create(BusinessType type, int variant) {
    const BusinessKind& kind = BusinessKind::Get(type);
    const BusinessKind::Variant chosen = kind.variants().at(static_cast<std::size_t>(variant));
    // A business left over from an earlier renaming would make PriceNow ignore the price set
    // below.
    _renamed = nullptr;
    _businessLevel = variant;
    _cost = chosen.price;
    _pay = [this](const std::string& name) { return OpenBusiness(name); };
    Open(type, chosen.picture.empty() ? BusinessLook::Logo(type) : chosen.picture, kind.nameQuestion,
         "open_the_business");
    // Open has just set the question without arguments, so this has to come after it.
    if (kind.nameArguments) _enterBusinessName->SetTranslationKey(kind.nameQuestion, kind.nameArguments());
}

void BusinessNameView::Merge(BusinessType type, double price, std::function<bool(const std::string&)> merge) {
    _renamed = nullptr;
    _businessLevel = 0;
    _cost = price;
    _pay = std::move(merge);
    Open(type, BusinessLook::Logo(type), BusinessKind::Get(type).nameQuestion, "merge_now");
}

void BusinessNameView::Rename(std::shared_ptr<IBusiness> business) {
    _renamed = std::move(business);
    // Captures the window and not the business, so it renames whatever _renamed holds when the
    // payment is made.
    _pay = [this](const std::string& name) { return _renamed->ChangeName(name); };
    const auto* named = dynamic_cast<const DefaultBusiness*>(_renamed.get());
    _businessLevel = named ? named->RandomNamesLevel() : 0;
    // No price is set here: the Redraw inside Open takes it from the capitalization.
    Open(_renamed->GetBusinessType(), BusinessLook::Logo(*_renamed), "new_business_name", "change_name");
}

void BusinessNameView::OpenPrepared() {
    Create(BusinessType::Factory, 1);
}

void BusinessNameView::Open(BusinessType type, const std::string& picture, const std::string& question,
                            const char* action) {
    _type = type;
    GetBox().SetKind(_renamed ? BusinessLook::Colour(*_renamed) : BusinessLook::Colour(type));
    _picture->SetPicture(picture);
    _kindName->SetTranslationKey(BusinessKind::Get(type).name);
    _enterBusinessName->SetTranslationKey(question);
    _action->SetTranslationKey(action);
    // Cleared before Redraw, which judges the name: a renaming therefore starts with the confirm
    // button disabled.
    _businessName->SetText("");
    Redraw();
    Object().SetActive(true);
}

void BusinessNameView::Follow() {
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged);
    // The first event can change the price of a renaming, the second whether there is a name to
    // confirm.
    RedrawOn(BalanceCounter::Instance->OnBusinessInfoChanged, _businessName->Changed());
}

double BusinessNameView::PriceNow() const {
    // Renaming costs a share of what the business is worth now: a share of 0.1 and a
    // capitalization of 50,000 would make 5,000. Otherwise the price given to Create or Merge
    // holds.
    return _renamed ? _renamed->GetCapitalization() * DefaultBusiness::RenamePriceShare : _cost;
}

void BusinessNameView::Redraw() {
    // Keeps the price that is being shown, so that Confirm can tell whether it has changed since.
    // For a new or merged business this assigns _cost to itself.
    _cost = PriceNow();
    _businessCost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(_cost)));
    // A balance equal to the price is enough.
    const bool isTooDear = BalanceCounter::Instance->Balance < _cost;
    _insufficientFunds->GetBox().SetOpacity(isTooDear ? 1 : 0);
    // A new business without a name draws one.
    const bool isNamed = !_renamed || !Utf8::Trim(_businessName->Text()).empty();
    _confirm->SetInteractable(isNamed && !isTooDear);
}

void BusinessNameView::SetRandomName() {
    _businessName->SetText(RandomBusinessNamesGetter::GetRandomNameForBusiness(_type, _businessLevel));
}

void BusinessNameView::Confirm() {
    // The business has grown since the window was drawn: the player sees the new price first.
    if (PriceNow() != _cost) return Redraw();
    BuyOffer{.price = _cost, .buy = [this] { ScreenOpener::Of(*this).ActOnce([this] { return Pay(); }); }}.Take();
}

bool BusinessNameView::Pay() {
    // SetRandomName writes into the text field, and the next line reads the name from there, so a
    // drawn name and a typed one take the same path.
    if (_businessName->Text().empty() && !_renamed) SetRandomName();
    return _pay(std::string(_businessName->Text()));
}

bool BusinessNameView::OpenBusiness(const std::string& name) {
    // On failure both windows stay as they are and the caller gets false. The windows are left
    // only once the business exists.
    if (!BusinessKind::Open(_type, _businessLevel, name)) return false;
    ScreenManager::Instance->GetScreen("BusinessTypesView").Get<ScreenOpener>()->GetBack();
    // The advert is handed over as a callback of this second step back instead of being shown
    // directly.
    ScreenManager::Instance->GetScreen("CreateBusinessWindow").Get<ScreenOpener>()->GetBack([] {
        BusinessAdverts::ShowInterstitial("InterstitialOpenNewBusiness");
    });
    return true;
}

}  // namespace Korvane::Tessivar::Game
