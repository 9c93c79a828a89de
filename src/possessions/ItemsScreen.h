#pragma once

#include <functional>
#include <map>

#include "engine/ui/Image.h"
#include "engine/ui/PictureCard.h"
#include "engine/ui/Slider.h"
#include "possessions/screens/Catalogues.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// The assets tab: what the possessions are worth, the next one to save for, and the way to each kind.
class ItemsScreen : public View {
public:
    /// Stored once the net worth has revealed the residence, which then stays.
    static constexpr std::string_view ResidenceVisible = "residenceVisible";

    void Bind(Binder& find) override;

private:
    /// The row or tile of a kind.
    struct Entry {
        SceneObject* object = nullptr;
        Label* count = nullptr;
        NotifyObject* badge = nullptr;
        /// Of vehicles.
        PictureCard* picture = nullptr;

        void Show(int owned, std::size_t all, const NotifyInfo& news) const;
        /// With the dearest of them, or else the picture of the kind.
        void ShowVehicles(PricedExhibits owned, const char* kindPicture, const NotifyInfo& news) const;
    };

    static Entry FindEntry(Binder& find, const std::string& id);
    static Entry FindTile(Binder& find, const std::string& id, std::function<void()> open);
    static Entry FindVehicles(Binder& find, const std::string& id, const char* shop, const char* owned);

    void Follow() override;
    void Redraw() override;
    void ShowEntries();
    void ShowGoal();
    void OpenGoal();
    void UpdateResidenceVisibility();

    Label* _worth = nullptr;
    SceneObject* _goal = nullptr;
    Label* _goalName = nullptr;
    Label* _goalPrice = nullptr;
    ProgressBar* _goalProgress = nullptr;
    Image* _goalPicture = nullptr;
    std::function<void()> _openGoal;
    SceneObject* _residenceSection = nullptr;
    NotifyObject* _notifyResidence = nullptr;
    Entry _cars;
    Entry _aircraft;
    Entry _yachts;
    Entry _islands;
    Entry _retroCars;
    Entry _nfts;
    Entry _insignias;
    std::map<ItemType, Entry> _collections;
};

}  // namespace Korvane::Tessivar::Game
