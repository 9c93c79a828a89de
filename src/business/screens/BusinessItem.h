#pragma once

#include <memory>
#include <vector>

#include "business/framework/IBusiness.h"
#include "engine/ui/Image.h"
#include "shell/badges/NotifyObject.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// One status line of a business: a small icon with a few words.
class BusinessIndicationView : public View {
public:
    void Show(BusinessIndicationType type, const std::string& key, const FormatArguments& args);

    void Bind(Binder& find) override;

private:
    Image* _image = nullptr;
    Localization::LocalizationText* _description = nullptr;
};

/// A business in a list: what it is, what it earns and what goes on there. It follows the business while it is shown.
/// Layouts: `<template id="item"><use template="business_item"/></template>`.
class BusinessItem : public View {
public:
    /// The player tapped it.
    Event<const std::shared_ptr<IBusiness>&> OnButtonClicked;

    void SetupItem(std::shared_ptr<IBusiness> business);
    const std::shared_ptr<IBusiness>& Business() const { return _business; }

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void UpdateIncomeInfo();
    void UpdateIndicationsInfo();
    void OpenBusinessWindow();

    std::shared_ptr<IBusiness> _business;
    Image* _businessIcon = nullptr;
    Label* _businessName = nullptr;
    Localization::LocalizationText* _businessType = nullptr;
    std::vector<BusinessIndicationView*> _indications;
    SceneObject* _incomeField = nullptr;
    Label* _incomeText = nullptr;
    Localization::LocalizationText* _incomeTypeText = nullptr;
    SceneObject* _modifierObject = nullptr;
    Localization::LocalizationText* _modifierText = nullptr;
    SceneObject* _suspendedField = nullptr;
    Label* _suspensionReason = nullptr;
    SceneObject* _taxTimer = nullptr;
    NotifyObject* _businessNotify = nullptr;
};

}  // namespace Korvane::Tessivar::Game
