/*
 * Lists, for each kind of config record, which name fills which member and which rules the value
 * must meet. Rules about one field are chained onto it, while Check adds a function for what a
 * single field cannot tell, such as a choice between two fields or the order of a whole list.
 * These functions also fill members that have no config name here. What they find wrong goes to
 * the ConfigReport together with its place.
 */
#include "core/config/Fields.h"
#include "possessions/BankCardInfo.h"
#include "possessions/CarInfo.h"
#include "possessions/CollectionItemInfo.h"
#include "possessions/ForbesPerson.h"
#include "possessions/InsigniaInfo.h"
#include "possessions/IslandInfo.h"
#include "possessions/NFTInfo.h"
#include "possessions/RetroCarInfo.h"
#include "possessions/TransportInfo.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<CarInfo>& fields) {
    fields("Id", &CarInfo::Id).Required().Unique();
    // Two cars may share a name, while the id and the picture must each be unique.
    fields("carName", &CarInfo::carName).Required();
    fields("carPrice", &CarInfo::carPrice).AboveZero();
    fields("carType", &CarInfo::carType).AboveZero();
    fields("carImage", &CarInfo::carImage).Required().Unique().Picture();
    fields("AvailableForPurchase", &CarInfo::AvailableForPurchase);
    fields("EventType", &CarInfo::EventType);
}

void Describe(Fields<TransportInfo>& fields) {
    fields("Id", &TransportInfo::Id).Required().Unique();
    // Stricter than for cars: here the name must be unique as well.
    fields("Name", &TransportInfo::Name).Required().Unique();
    fields("Price", &TransportInfo::Price).AboveZero();
    fields("Image", &TransportInfo::Image).Required().Unique().Picture();
    fields("AvailableForPurchase", &TransportInfo::AvailableForPurchase);
}

void Describe(Fields<CollectionItemInfo>& fields) {
    fields("Type", &CollectionItemInfo::Type);
    fields("NameID", &CollectionItemInfo::NameID).Required().Unique().Key();
    fields("enName", &CollectionItemInfo::enName).Required().Unique();
    // Only the English name and the key have to be unique, so two items may share a Russian name.
    fields("ruName", &CollectionItemInfo::ruName).Required();
    fields("price", &CollectionItemInfo::price).AboveZero();
    fields("ImageName", &CollectionItemInfo::ImageName).Required().Unique().Picture();
}

void Describe(Fields<InsigniaInfo>& fields) {
    fields("Code", &InsigniaInfo::Code).Required().Unique();
    fields("Name", &InsigniaInfo::Name).Required().Unique();
    fields("ConditionsID", &InsigniaInfo::ConditionsID).Required().Key();
    fields("ConditionsRu", &InsigniaInfo::ConditionsRu).Required();
    fields("ConditionsEn", &InsigniaInfo::ConditionsEn).Required().Unique();
    // Not Unique, unlike the pictures of cars and collection items, so several insignias may share
    // one.
    fields("Image", &InsigniaInfo::Image).Required().Picture();
}

void Describe(Fields<NFTInfo>& fields) {
    fields("Name", &NFTInfo::Name).Required().Unique();
    fields("Collection", &NFTInfo::Collection).Required();
    fields("PriceInCryptocurrency", &NFTInfo::PriceInCryptocurrency).AboveZero();
    fields("Currency", &NFTInfo::Currency);
    fields("Image", &NFTInfo::Image).Required().Unique().Picture();
    // ImageName has no config name here. It is copied from Image, so it stays unset until this
    // check has run.
    fields.Check([](NFTInfo& nft, const Place&, ConfigReport&) { nft.ImageName = nft.Image; });
}

void Describe(Fields<RetroCarInfo>& fields) {
    // GetCarByID returns the first car with a given id, so a repeated id would leave the later car
    // out of its reach.
    fields("id", &RetroCarInfo::_id).Required().Unique();
    fields("nameKey", &RetroCarInfo::_nameKey).Required().Key();
    fields("description", &RetroCarInfo::_description).Required();
    fields("price", &RetroCarInfo::_price).AboveZero();
    fields("imageName", &RetroCarInfo::imageName).Required().Unique().Picture();
    fields("availableForPurchase", &RetroCarInfo::_availableForPurchase);
    fields("eventType", &RetroCarInfo::_eventType);
}

void Describe(Fields<RetroCarsValuesContainer>& fields) {
    fields("retroCars", &RetroCarsValuesContainer::_retroCars).Required();
}

void Describe(Fields<IslandInfo>& fields) {
    fields("NameID", &IslandInfo::NameID).Required().Unique().Key();
    fields("DescID", &IslandInfo::DescID).Required().Key();
    fields("NameEn", &IslandInfo::NameEn).Required().Unique();
    fields("NameRU", &IslandInfo::NameRU).Required();
    fields("DescEn", &IslandInfo::DescEn).Required();
    fields("DescRu", &IslandInfo::DescRu).Required();
    fields("Price", &IslandInfo::Price).AboveZero();
    // Both pictures are required but neither has to be unique, so two islands may share one.
    fields("Image1", &IslandInfo::Image1).Required().Picture();
    fields("Image2", &IslandInfo::Image2).Required().Picture();
    fields("CanBeBought", &IslandInfo::CanBeBought);
}

void Describe(Fields<ForbesPerson>& fields) {
    fields("id", &ForbesPerson::id).Required().Unique();
    fields("personName", &ForbesPerson::personName).Required();
    fields("financialCondition", &ForbesPerson::financialCondition).AboveZero();
    fields("specialization", &ForbesPerson::specialization);
    // Neither this nor specialization is Required, since one of them is enough; the check below
    // reports a person who has neither.
    fields("spec_code", &ForbesPerson::spec_code).Key();
    fields("photoName", &ForbesPerson::photoName).Required().Picture();
    fields.Check([](ForbesPerson& person, const Place& place, ConfigReport& report) {
        person.photo = person.photoName;
        if (person.specialization.empty() && person.spec_code.empty()) report.Add(place, "has no specialization");
    });
}

void Describe(Fields<ForbesListValuesContainer>& fields) {
    fields("persons", &ForbesListValuesContainer::persons).Required();
}

void Describe(Fields<BankCardInfo>& fields) {
    fields("CardBackground", &BankCardInfo::CardBackground).Required().Picture();
    fields("InfoColor", &BankCardInfo::InfoColor).Required();
    fields("NumberColor", &BankCardInfo::NumberColor).Required();
    // Has no rule of its own, as only the neighbouring cards tell whether it is right; the check
    // of the container compares them.
    fields("RequiredMoney", &BankCardInfo::RequiredMoney);
    fields("Name", &BankCardInfo::Name).Required().Unique();
    fields("DescriptionId", &BankCardInfo::DescriptionId).Required().Key();
    fields("type", &BankCardInfo::type).Unique();
}

void Describe(Fields<BankCardsValueContainer>& fields) {
    fields("Items", &BankCardsValueContainer::Items).Required();
    fields.Check([](BankCardsValueContainer& cards, const Place& place, ConfigReport& report) {
        constexpr std::size_t Tiers = EnumNames(CardType{}).size();
        // Stops at a wrong count, since the loop reads one item for each type and would run past
        // the end of a shorter list.
        if (cards.Items.size() != Tiers) return report.Add(place, "must hold each card type once");
        for (std::size_t i = 0; i < Tiers; ++i) {
            const BankCardInfo& card = *cards.Items[i];
            // Builds a path such as "Items[2].RequiredMoney", so the report points at one card and
            // not just at the list.
            const std::string name = "Items[" + std::to_string(i) + "].";
            // BankCardHandler uses the type's number as an index into this list, so the card at
            // position 2 must be of the type with value 2. Another order would hand out the wrong
            // card.
            if (card.type != static_cast<CardType>(i)) {
                report.Add(place.Member((name + "type").c_str()), "must be " + NameOf(static_cast<CardType>(i)));
            }
            // GetOpenedMaxCardId searches from the top and stops at the first card within the
            // fortune, which needs rising amounts. Equal ones are reported too: 500 after 500
            // fails, 501 passes. The first card has none before it, and the unique one is exempt
            // because the fortune does not open it.
            if (i > 0 && card.type != CardType::unique && !(card.RequiredMoney > cards.Items[i - 1]->RequiredMoney)) {
                report.Add(place.Member((name + "RequiredMoney").c_str()), "must be above that of the card before");
            }
        }
    });
}

}  // namespace Korvane::Tessivar::Game
