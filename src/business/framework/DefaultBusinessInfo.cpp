/*
 * Works out a business's displayed name and saves its row. The row is reached only through
 * `Common`, `Insert` and `Change`, which `BusinessRecord` supplies, so nothing here depends on the
 * kind's row type.
 */
#include "business/framework/DefaultBusinessInfo.h"

#include "business/framework/BusinessKind.h"
#include "engine/text/Utf8.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string DefaultBusinessInfo::Name() const {
    const BusinessRow& row = Common();
    return row.HasDefaultName || VerifyEmptyName(row.Title) ? Localization::Localize(DefaultNameKey()) : row.Title;
}

void DefaultBusinessInfo::SetBusinessName(const std::string& name) {
    BusinessRow& row = Common();
    row.HasDefaultName = VerifyEmptyName(name);
    // The flag must be set first, because `Name` reads it: given "  ", it yields the localised
    // default instead of the old title.
    row.Title = row.HasDefaultName ? Name() : name;
}

std::string DefaultBusinessInfo::DefaultNameKey() const {
    return BusinessKind::Get(_type).name;
}

std::optional<int> DefaultBusinessInfo::AddToDB(DataBase::DatabaseService& service) {
    // `_afterInsert` comes second because it needs the new id, and is skipped when `Insert` fails.
    if (!service.TryRunInTransaction([this] { return Insert() && _afterInsert(); })) return std::nullopt;
    return Id();
}

bool DefaultBusinessInfo::UpdateDBInfo(DataBase::DatabaseService&) {
    return Change([] { return true; });
}

bool DefaultBusinessInfo::VerifyEmptyName(const std::string& name) {
    return Utf8::Trim(name).empty();
}

}  // namespace Korvane::Tessivar::Game
