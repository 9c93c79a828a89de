#pragma once

#include <functional>
#include <optional>

#include "business/framework/BusinessKind.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "shell/badges/NotifyObject.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// A kind of business, or a variant of one, that can be opened. Layouts: `<use template="create_business_item"/>` in a
/// list's template.
class CreateBusinessItem : public View {
public:
    /// A kind with its lowest price and, while it is new to the player, a badge.
    void SetupKind(BusinessType type, std::function<void()> onTap);
    void SetupVariant(BusinessType type, const BusinessKind::Variant& variant, std::function<void()> onTap);

    void Bind(Binder& find) override;
    void OnFrame() override;

private:
    void Setup(BusinessType type, const std::string& picture, const std::string& name, std::function<void()> onTap);
    void Tap() { _onTap(); }

    /// A kind whose news the player has not seen yet.
    std::optional<BusinessType> _unseen;
    std::function<void()> _onTap;
    Image* _picture = nullptr;
    Localization::LocalizationText* _name = nullptr;
    Label* _price = nullptr;
    NotifyObject* _notifier = nullptr;
};

}  // namespace Korvane::Tessivar::Game
