#pragma once

#include "markets/TransactionMode.h"
#include "residence/screens/ResidenceVaultProfileView.h"

namespace Korvane::Tessivar::Game {

class GraphDataLoader;
class TradeForm;
class VaultTaskView;

/// A trade of one resource: its chart and the form. Layouts: `<use template="resource_trade"/>`.
class ResourceTradeView : public ResourceScreen {
public:
    void Open(std::shared_ptr<Residence> residence, ResourceType type) override;
    void Bind(Binder& find) override;

protected:
    explicit ResourceTradeView(TransactionMode mode) : _mode(mode) {}

    /// The big figure is what that many units are worth.
    void ShowValueOf(std::int64_t units);
    void Offer(std::int64_t available, std::int64_t most);
    void Follow() override;

    ChangeView* _priceDifference = nullptr;
    GraphDataLoader* _graph = nullptr;
    TradeForm* _form = nullptr;

private:
    void Trade(std::int64_t units);

    const TransactionMode _mode;
    Label* _title = nullptr;
    Label* _resourceNameText = nullptr;
    Label* _figure = nullptr;
    Image* _resourceIcon = nullptr;
};

/// Buying. When the market sells no more, the task that opens it further takes the place of the form.
class ResourcesBuyView : public ResourceTradeView {
public:
    ResourcesBuyView() : ResourceTradeView(TransactionMode::Buy) {}
    void Bind(Binder& find) override;

private:
    void UpdateView() override;
    void ShowMarket();

    SceneObject* _market = nullptr;
    Label* _marketTitle = nullptr;
    Label* _marketDescription = nullptr;
    SceneObject* _securitySection = nullptr;
    Label* _securityRemainingLimitText = nullptr;
    VaultTaskView* _task = nullptr;
    Button* _confirm = nullptr;
};

class ResourcesSellView : public ResourceTradeView {
public:
    ResourcesSellView() : ResourceTradeView(TransactionMode::Sell) {}

private:
    void UpdateView() override;
};

}  // namespace Korvane::Tessivar::Game
