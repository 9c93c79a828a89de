#pragma once

#include "business/clothing/ClothingBrandBusiness.h"
#include "business/screens/BusinessScreen.h"
#include "engine/ui/Label.h"

namespace Korvane::Tessivar::Game {

/// Base of the screens behind a clothing brand's own.
class ClothingBrandScreen : public BusinessScreen {
public:
    /// A brand far into its career that lives in memory only: one offer, one waiting slot, three running collections.
    static std::shared_ptr<ClothingBrandBusiness> MakePreparedBrand();

protected:
    std::shared_ptr<ClothingBrandBusiness> Brand() const { return Business<ClothingBrandBusiness>(); }
    std::shared_ptr<IBusiness> MakePrepared() const override { return MakePreparedBrand(); }
};

/// Base of those that lead from a trend to the launch. Each hands the collection on to the next.
class ClothingCollectionScreen : public ClothingBrandScreen {
public:
    void SetView(std::shared_ptr<ClothingBrandBusiness> brand, std::shared_ptr<ClothingBrandCollection> collection);
    void OpenPrepared() override;

protected:
    const std::shared_ptr<ClothingBrandCollection>& Collection() const { return _collection; }

    template <class Next>
    void GoOnTo() {
        ScreenOf<Next>().SetView(Brand(), _collection);
    }

private:
    using ClothingBrandScreen::Open;

    std::shared_ptr<ClothingBrandCollection> _collection;
};

/// Writes what collections earn: green for a gain in all, red for a loss.
void ShowCollectionIncome(Label& label, double profit, std::string_view text);

}  // namespace Korvane::Tessivar::Game
