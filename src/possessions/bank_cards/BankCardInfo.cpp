#include "possessions/bank_cards/BankCardInfo.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<BankCardInfo>& fields) {
    fields("CardBackground", &BankCardInfo::CardBackground).Required().Picture();
    fields("InfoColor", &BankCardInfo::InfoColor).Required();
    fields("NumberColor", &BankCardInfo::NumberColor).Required();
    fields("RequiredMoney", &BankCardInfo::RequiredMoney);
    fields("Name", &BankCardInfo::Name).Required().Unique();
    fields("DescriptionId", &BankCardInfo::DescriptionId).Required().Key();
    fields("type", &BankCardInfo::type).Unique();
}

void Describe(Fields<BankCardsValueContainer>& fields) {
    fields("Items", &BankCardsValueContainer::Items).Required();
    fields.Check([](BankCardsValueContainer& cards, const Place& place, ConfigReport& report) {
        constexpr std::size_t Tiers = EnumNames(CardType{}).size();
        if (cards.Items.size() != Tiers) return report.Add(place, "must hold each card type once");
        for (std::size_t i = 0; i < Tiers; ++i) {
            const BankCardInfo& card = *cards.Items[i];
            const std::string name = "Items[" + std::to_string(i) + "].";
            if (card.type != static_cast<CardType>(i)) {
                report.Add(place.Member((name + "type").c_str()), "must be " + NameOf(static_cast<CardType>(i)));
            }
            if (i > 0 && card.type != CardType::unique && !(card.RequiredMoney > cards.Items[i - 1]->RequiredMoney)) {
                report.Add(place.Member((name + "RequiredMoney").c_str()), "must be above that of the card before");
            }
        }
    });
}

const ConfigFile<BankCardsValueContainer> Settings::BankCardsValueContainer("BankCardsValueContainer");

}  // namespace Korvane::Tessivar::Game
