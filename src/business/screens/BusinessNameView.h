#pragma once

#include <functional>

#include "business/framework/IBusiness.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "shell/texts/LocalizationText.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// The name of a business, typed or drawn at random, and the button that pays: for opening it, or for another name.
class BusinessNameView : public View, public IPreparedScreen {
public:
    /// The last step of opening a business.
    void Create(BusinessType type, int variant);
    /// The last step of a merger, which `merge` makes with the name.
    void Merge(BusinessType type, double price, std::function<bool(const std::string&)> merge);
    void Rename(std::shared_ptr<IBusiness> business);
    void OpenPrepared() override;

    void Bind(Binder& find) override;

private:
    void Open(BusinessType type, const std::string& picture, const std::string& question, const char* action);
    void Follow() override;
    void Redraw() override;
    double PriceNow() const;
    void SetRandomName();
    void Confirm();
    bool Pay();
    bool OpenBusiness(const std::string& name);

    /// Null while a new one is opened.
    std::shared_ptr<IBusiness> _renamed;
    /// Pays, and tells whether that has worked.
    std::function<bool(const std::string& name)> _pay;
    BusinessType _type{};
    int _businessLevel = 0;
    /// What the window shows.
    double _cost = 0;
    Image* _picture = nullptr;
    Localization::LocalizationText* _kindName = nullptr;
    Localization::LocalizationText* _enterBusinessName = nullptr;
    InputField* _businessName = nullptr;
    SceneObject* _insufficientFunds = nullptr;
    Label* _businessCost = nullptr;
    Button* _confirm = nullptr;
    Localization::LocalizationText* _action = nullptr;
};

}  // namespace Korvane::Tessivar::Game
