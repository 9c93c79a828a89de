#pragma once

#include "core/Wait.h"
#include "residence/ResidenceValues.h"

namespace Korvane::Tessivar::Game {

class Residence;

enum class PersonnelType { Staff = 0, Security = 1 };

/// The staff or the security of a residence. Its level grows by paid expansions, one at a time. The staff's level
/// decides which improvements can be bought.
class Personnel {
public:
    Personnel(Residence& residence, PersonnelType type);

    PersonnelType Type() const { return _type; }
    int Level() const;
    /// For finished expansions.
    double SpentOnUpgrades() const;
    const std::vector<PersonnelExpansionInfo>& ExpansionsInfo() const { return Info().ExpansionInfo; }
    /// Null while none runs.
    const PersonnelExpansionInfo* CurrentExpansionInfo() const;
    Wait& Expansion() { return _expansion; }

    /// Another level would bring nothing: the staff is up to every improvement, or three full vaults are guarded.
    bool IsComplete() const { return Level() >= HighestUsefulLevel(); }
    /// It adds more useful levels than a smaller one, which costs less.
    bool IsWorthwhile(const PersonnelExpansionInfo& expansion) const;
    bool Expand(ExpandType type);

protected:
    const PersonnelInfo& Info() const;

private:
    int HighestUsefulLevel() const;
    std::optional<Period> ExpansionPeriod() const;
    bool AddLevel();

    Residence& _residence;
    const PersonnelType _type;
    Wait _expansion;
};

class Security : public Personnel {
public:
    explicit Security(Residence& residence) : Personnel(residence, PersonnelType::Security) {}

    /// Nothing can be bought that would make the vault worth more than this.
    double Limit() const { return Info().ValuePerLevel * Level(); }
};

}  // namespace Korvane::Tessivar::Game
