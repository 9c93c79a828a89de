/*
 * Keeps the map of the kinds of business and turns a choice of the player into a business that is
 * paid for. Open finds the kind and the price and checks the slots; Found checks the balance,
 * makes the model and hands payment and writing to the balance as one purchase. Events go out only
 * after that has succeeded.
 */
#include "business/framework/BusinessKind.h"

#include <algorithm>
#include <stdexcept>

#include "business/framework/IBusiness.h"
#include "core/BalanceCounter.h"
#include "core/config/EnumNames.h"
#include "online/FirebaseService.h"
#include "shell/developer/CheatsConfig.h"

namespace Korvane::Tessivar::Game {
namespace {

// The map is made at the first call, because the static objects that register kinds sit in several
// source files, whose order of initialisation is not fixed.
std::map<BusinessType, BusinessKind>& Kinds() {
    static std::map<BusinessType, BusinessKind> kinds;
    return kinds;
}

}  // namespace

BusinessKind::Registered::Registered(BusinessType type, BusinessKind kind) {
    // A second registration of the same type is ignored; the first one stays.
    Kinds().emplace(type, std::move(kind));
}

const std::map<BusinessType, BusinessKind>& BusinessKind::All() {
    return Kinds();
}

const BusinessKind& BusinessKind::Get(BusinessType type) {
    const auto found = Kinds().find(type);
    if (found == Kinds().end()) throw std::invalid_argument("There is no business of the kind " + NameOf(type));
    return found->second;
}

double BusinessKind::FromPrice() const {
    const std::vector<Variant> all = variants();
    const auto isCheaper = [](const Variant& left, const Variant& right) { return left.price < right.price; };
    return all.empty() ? 0 : std::min_element(all.begin(), all.end(), isCheaper)->price;
}

bool BusinessKind::HasFreeSlot() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    return CheatsConfig::UnlimitedBusinesses || std::ssize(economy.GetBusinessList()) < economy.SlotsLimit();
}

std::shared_ptr<IBusiness> BusinessKind::Open(BusinessType type, int variant, const std::string& name) {
    const BusinessKind& kind = Get(type);
    // Throws for a variant out of range or a kind without variants, even when no slot is free.
    const double price = kind.variants().at(static_cast<std::size_t>(variant)).price;
    return HasFreeSlot() ? kind.Found(variant, name, price) : nullptr;
}

std::shared_ptr<IBusiness> BusinessKind::Found(int variant, const std::string& title, double price,
                                               const std::function<bool()>& alongside) const {
    BalanceCounter& economy = *BalanceCounter::Instance;
    if (economy.Balance < price) return nullptr;

    const std::shared_ptr<IBusiness> business = create(variant, title);
    // What goes alongside is written only once the business has been added, and a failure of
    // either fails the purchase.
    const auto write = [&] { return economy.AddBusiness(business, business->Info()) && (!alongside || alongside()); };
    if (!economy.Buy(price, write)) {
        // The model was made before the payment, so it has to be stopped when the purchase falls
        // through.
        business->Stop();
        return nullptr;
    }
    for (const std::string& event : events)
        Services::FirebaseService::SendSimpleMessageToAll(FormatInvariant(event, variant + 1));
    return business;
}

}  // namespace Korvane::Tessivar::Game
