/*
 * Tells the configuration reader which fields the residence catalogue has and which values it
 * accepts. Single fields get their rules where they are bound to members, while rules that span
 * several fields or lists run as checks on the whole record. Those checks add entries to a report
 * and go on, so one pass can show several mistakes. Other code uses positions in these lists as
 * indices, which is why length and order are checked as well as values.
 */
#include "residence/ResidenceValues.h"

#include "core/config/Fields.h"
#include "residence/ResidenceRewards.h"

namespace Korvane::Tessivar::Game {

namespace {

/// Screens and rows rely on one entry for each value of the enumeration, in its order.
template <class Record, class Owner, class Enum>
void CheckOneOfEach(const std::vector<Record>& records, Enum Owner::* type, const Place& place, ConfigReport& report) {
    // The value passed to `EnumNames` only selects the overload. For `ExpandType` it is 0, which
    // names no size, and that does no harm.
    const auto known = EnumNames(Enum{});
    // Ranges of different length are unequal, so a missing or repeated entry is reported as well
    // as a wrong order: Small, Large, Medium fails, and so does Small, Medium.
    if (!std::ranges::equal(records, known, {}, type, [](const auto& entry) { return entry.first; }))
        report.Add(place, "must hold each type once, in their order");
}

// The rules common to both kinds of expansion, whose terms come from the same base struct.
template <class Terms>
void DescribeTerms(Fields<Terms>& fields) {
    fields("Type", &Terms::Type).Required();
    fields("Cost", &Terms::Cost).AboveZero();
    fields("Time", &Terms::Time).AboveZero();
}

void CheckResource(const ResourceInfo& resource, const Place& place, ConfigReport& report) {
    CheckOneOfEach(resource.ExpandInfo, &ExpansionTerms::Type, place.Member("ExpandInfo"), report);
    // A tile is 2,000,000 units for diamonds and 500,000 for the others. A gold capacity of
    // 1,500,000 makes three tiles; 1,250,000 leaves half a tile and is reported. Expansion amounts
    // obey the same rule, so adding one to a whole capacity keeps it whole.
    const std::int64_t block = resource.UnitsPerBlock();
    const auto isWhole = [block](std::int64_t units) { return units % block == 0; };
    if (!isWhole(resource.StartCapacity) || !isWhole(resource.MaxCapacity) ||
        !std::ranges::all_of(resource.ExpandInfo, isWhole, &VaultExpandInfo::Amount))
        report.Add(place, "must have capacities of whole tiles");
    // With 20 tiles on a shelf, gold and silver may reach 10,000,000 units and diamonds
    // 40,000,000. Both limits are allowed values themselves.
    if (resource.StartCapacity > resource.MaxCapacity ||
        resource.MaxCapacity > block * ResidenceValueContainer::MostBlocks)
        report.Add(place.Member("MaxCapacity"), "must lie between the start capacity and a full shelf");
}

void CheckCatalogue(const ResidenceValueContainer& values, const Place& place, ConfigReport& report) {
    // `Vault::Of` and `BuyTasksOf` use the resource type as an index, so a different order would
    // mix up the resources.
    CheckOneOfEach(values.ResourcesInfo, &ResourceInfo::Type, place.Member("ResourcesInfo"), report);
    for (const ResidenceInfo& mansion : values.ResidencesInfo) {
        // A mansion offers improvements from the first on, so a larger number would run past the
        // list. `std::ssize` keeps the comparison signed.
        if (mansion.MaxImprovementsQuantity > std::ssize(values.ImprovementsInfo))
            report.Add(place.Member("ResidencesInfo"), "offers more improvements than there are");
    }
    // `ResidenceReward::Info` indexes this list without a range check. With six entries for seven
    // rewards, the last would read index 6, past the end.
    if (values.RewardsInfo.size() != ResidenceRewards::Rewards().size())
        report.Add(place.Member("RewardsInfo"), "must hold one entry for each reward");
}

}  // namespace

void Describe(Fields<ResidenceInfo>& fields) {
    fields("NameCode", &ResidenceInfo::NameCode).Required().Key();
    fields("ProfilePictureName", &ResidenceInfo::ProfilePictureName).Required().Picture();
    fields("Cost", &ResidenceInfo::Cost).AboveZero();
    fields("MaxImprovementsQuantity", &ResidenceInfo::MaxImprovementsQuantity).AboveZero();
}

void Describe(Fields<PersonnelExpansionInfo>& fields) {
    DescribeTerms(fields);
    fields("Name", &PersonnelExpansionInfo::Name).Required().Key();
    fields("ImageName", &PersonnelExpansionInfo::ImageName).Required().Picture();
    fields("Level", &PersonnelExpansionInfo::Level).AboveZero();
}

void Describe(Fields<PersonnelInfo>& fields) {
    fields("StartLevel", &PersonnelInfo::StartLevel).Required();
    fields("ValuePerLevel", &PersonnelInfo::ValuePerLevel);
    fields("ExpansionInfo", &PersonnelInfo::ExpansionInfo).Required();
    // The size order is checked here, so it holds for staff and security alike, which share this
    // record type.
    fields.Check([](const PersonnelInfo& personnel, const Place& place, ConfigReport& report) {
        CheckOneOfEach(personnel.ExpansionInfo, &ExpansionTerms::Type, place.Member("ExpansionInfo"), report);
    });
}

void Describe(Fields<ImprovementInfo>& fields) {
    fields("NameCode", &ImprovementInfo::NameCode).Required().Key();
    fields("ImageName", &ImprovementInfo::ImageName).Required().Picture();
    fields("Cost", &ImprovementInfo::Cost).AboveZero();
    // Must be present but need not be above zero, unlike the cost.
    fields("StaffCost", &ImprovementInfo::StaffCost).Required();
}

void Describe(Fields<VaultExpandInfo>& fields) {
    DescribeTerms(fields);
    fields("Amount", &VaultExpandInfo::Amount).AboveZero();
}

void Describe(Fields<ResourceInfo>& fields) {
    fields("Type", &ResourceInfo::Type).Required();
    fields("Price", &ResourceInfo::Price).AboveZero();
    fields("ImageName", &ResourceInfo::ImageName).Required().Picture();
    fields("StartCapacity", &ResourceInfo::StartCapacity).AboveZero();
    fields("MaxCapacity", &ResourceInfo::MaxCapacity).AboveZero();
    fields("ExpandInfo", &ResourceInfo::ExpandInfo).Required();
    fields.Check(CheckResource);
}

void Describe(Fields<RewardInfo>& fields) {
    fields("NameCode", &RewardInfo::NameCode).Required().Key();
    fields("DescriptionCode", &RewardInfo::DescriptionCode).Required().Key();
    fields("ImageNames", &RewardInfo::ImageNames).Required().Picture();
}

void Describe(Fields<ResidenceValueContainer>& fields) {
    using Values = ResidenceValueContainer;
    fields("ResidencesInfo", &Values::ResidencesInfo).Required();
    fields("StaffExpansionInfo", &Values::StaffExpansionInfo).Required();
    fields("SecurityExpansionInfo", &Values::SecurityExpansionInfo).Required();
    fields("ImprovementsInfo", &Values::ImprovementsInfo).Required();
    fields("ResourcesInfo", &Values::ResourcesInfo).Required();
    fields("RewardsInfo", &Values::RewardsInfo).Required();
    fields("ResidenceResourceParams", &Values::ResidenceResourceParams).Required();
    // Compares lists with each other and with the reward table, so it belongs to the container and
    // not to one of its records.
    fields.Check(CheckCatalogue);
}

const ConfigFile<ResidenceValueContainer> Settings::ResidenceContainer("ResidenceValueContainer");

}  // namespace Korvane::Tessivar::Game
