#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/AssociatedEventType.h"
#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// A classic car, each unique. The list of owned cars holds these very catalogue records.
class RetroCarInfo {
public:
    int ID() const { return _id; }
    double Price() const { return _price; }
    /// Localisation keys.
    const std::string& NameKey() const { return _nameKey; }
    const std::string& DescriptionKey() const { return _descriptionKey; }
    const std::string& ImageName() const { return imageName; }
    bool AvailableForPurchase() const { return _availableForPurchase; }
    AssociatedEventType EventType() const { return _eventType; }
    double SellPrice() const { return _price * 86 / 100; }

    friend void Describe(Fields<RetroCarInfo>& fields);

private:
    int _id = 0;
    std::string _nameKey;
    std::string _descriptionKey;
    double _price = 0;
    std::string imageName;
    bool _availableForPurchase = true;
    AssociatedEventType _eventType = AssociatedEventType::Default;
};

class RetroCarsValuesContainer {
public:
    /// The catalogue itself, in the designer's order.
    const std::vector<std::shared_ptr<RetroCarInfo>>& Cars() const { return _retroCars; }
    /// The first car of that id, or none.
    std::shared_ptr<RetroCarInfo> GetCarByID(int id) const;

    friend void Describe(Fields<RetroCarsValuesContainer>& fields);

private:
    std::vector<std::shared_ptr<RetroCarInfo>> _retroCars;
};

namespace Settings {
extern const ConfigFile<RetroCarsValuesContainer> retroCarsContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
