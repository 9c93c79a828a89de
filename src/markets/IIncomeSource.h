#pragma once

#include <string>

namespace Korvane::Localization {
class LocalizationText;
}

namespace Korvane::Tessivar::Game {

/// Something that earns: a business, the stocks, the real estate, the vault.
class IIncomeSource {
public:
    virtual ~IIncomeSource() = default;
    /// The name of its picture.
    virtual std::string GetLogo() const = 0;
    virtual void GetName(Localization::LocalizationText& assetName) const = 0;
};

}  // namespace Korvane::Tessivar::Game
