#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// One row of the rich list: a person of the catalogue, or the player.
class ForbesPerson {
public:
    ForbesPerson() = default;
    /// A row whose specialization is a localisation key.
    ForbesPerson(int personId, std::string name, double fortune, std::string specializationKey, std::string picture)
        : id(personId),
          personName(std::move(name)),
          financialCondition(fortune),
          spec_code(std::move(specializationKey)),
          photo(std::move(picture)) {}

    /// -1 for the player's row.
    int id = 0;
    std::string personName;
    /// The fortune that ranks the person.
    double financialCondition = 0;
    /// Shown as it stands when not empty, else the text of the key `spec_code`.
    std::string specialization;
    std::string spec_code;
    std::string photoName;
    /// Picture name, empty for none.
    std::string photo;

    friend void Describe(Fields<ForbesPerson>& fields);
};

class ForbesListValuesContainer {
public:
    std::vector<std::shared_ptr<ForbesPerson>> persons;

    /// A new list of the same persons, in the designer's order.
    std::vector<std::shared_ptr<ForbesPerson>> GetPersonsList() const { return persons; }

    friend void Describe(Fields<ForbesListValuesContainer>& fields);
};

namespace Settings {
extern const ConfigFile<Game::ForbesListValuesContainer> ForbesListValuesContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
