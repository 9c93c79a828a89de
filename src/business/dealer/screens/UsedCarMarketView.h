#pragma once

#include "business/dealer/screens/CarDealerScreen.h"
#include "engine/ui/InputField.h"
#include "engine/ui/List.h"
#include "engine/ui/Toggle.h"

namespace Korvane::Tessivar::Game {

/// The cards of the dealer's specialization: all or the favourites, and of those the ones that a search finds.
class UsedCarMarketView : public CarDealerScreen, public ListSource {
public:
    int GetItemCount() override { return static_cast<int>(_shown.size()); }
    void SetCell(SceneObject& cell, int index) override;
    std::string GetPicture(int index) override;

    void Bind(Binder& find) override;
    void OnCreated() override { _list->SetSource(*this); }

private:
    /// A card with all that can change about its cell.
    struct Entry {
        std::shared_ptr<UsedCar> card;
        bool isFavorite;
        bool isDiagnosed;
        bool isTooDear;
        bool operator==(const Entry&) const = default;
    };

    void Follow() override;
    void SetupView() override;
    std::vector<Entry> FilterCars() const;
    void ShowFavorites(bool onlyFavorites);
    void ShowSearch(bool isOpen);
    void ActivateSearch();
    void CrossClicked();
    void FilterChanged();

    List* _list = nullptr;
    Toggle* _allButton = nullptr;
    Toggle* _favoritesButton = nullptr;
    SceneObject* _searchButton = nullptr;
    InputField* _nameInput = nullptr;
    SceneObject* _empty = nullptr;
    Label* _emptyText = nullptr;
    std::vector<Entry> _shown;
    bool _needReset = false;
};

}  // namespace Korvane::Tessivar::Game
