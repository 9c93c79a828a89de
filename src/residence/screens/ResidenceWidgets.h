#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "residence/ResidenceConditions.h"
#include "shell/payment/BuyOffer.h"

namespace Korvane::Tessivar::Game {

class BuyButtonView;

/// Keeps a copy of its `<template id="cell">` for each thing that it shows.
class CellRow : public View {
public:
    void Bind(Binder& find) override { find("cell", _template); }

protected:
    /// Has `show(cell, index)` fill that many, and hides the rest.
    void ShowCells(std::size_t count, const std::function<void(SceneObject&, std::size_t)>& show);

private:
    std::shared_ptr<const Template> _template;
    std::vector<SceneObject*> _cells;
};

/// A place that is taken or free. While it is taken its "checked" shows, with a "picture" if it has one.
class CheckMarkView : public View {
public:
    void Check(const std::string& picture);
    void Uncheck() { _checked->SetActive(false); }
    void Bind(Binder& find) override;

private:
    SceneObject* _checked = nullptr;
    Image* _picture = nullptr;
};

/// A row or grid of `CheckMarkView`s.
class CheckMarkRow : public CellRow {
public:
    /// The first places are taken, one by each picture.
    void Show(std::size_t places, const std::vector<std::string>& pictures);
};

/// Conditions as `RequirementView`s. Layouts: `<use template="residence_conditions"/>`.
class ConditionRows : public CellRow {
public:
    void Show(const ResidenceConditions& conditions);
};

/// One size of an expansion, with its price on the button. Layouts: `<use template="residence_offer"/>`.
class ExpansionOfferView : public View {
public:
    /// The picture may be empty.
    void Show(const std::string& title, const std::string& detail, const std::string& picture, BuyOffer offer);
    void Bind(Binder& find) override;

private:
    Image* _picture = nullptr;
    Label* _title = nullptr;
    Label* _detail = nullptr;
    Label* _price = nullptr;
    BuyButtonView* _buy = nullptr;
};

}  // namespace Korvane::Tessivar::Game
