#pragma once

#include <functional>
#include <vector>

#include "business/it/ITProject.h"
#include "business/it/ITProjectsContainer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// What the cards of all projects have: a picture, a name, a price and a tap.
class ITProjectCard : public View {
public:
    void Bind(Binder& find) override;

protected:
    void ShowProject(const std::string& picture, const std::string& nameKey, double price, std::function<void()> onTap);

private:
    std::function<void()> _onTap;
    Image* _picture = nullptr;
    Label* _name = nullptr;
    Label* _price = nullptr;
};

/// A project of the catalogue, with the skills that it needs.
class ITNewProjectItem : public ITProjectCard {
public:
    using Item = const ITProjectTemplate*;
    static std::string PictureOf(Item project) { return project->ImageName; }
    void ConfigureCell(Item project, int index, std::function<void()> onTap);

    void Bind(Binder& find) override;

private:
    Label* _duration = nullptr;
    std::vector<Label*> _needs;
};

/// A project of the company: with its time while it runs, and ready to be turned in afterwards.
class ITProjectItem : public ITProjectCard {
public:
    using Item = std::shared_ptr<ITProject>;
    static std::string PictureOf(const Item& project) { return project->Picture(); }
    void ConfigureCell(const Item& project, int index, std::function<void()> onTap);

    void Bind(Binder& find) override;

private:
    SceneObject* _running = nullptr;
    Label* _projectTime = nullptr;
    ProgressBar* _progress = nullptr;
    SceneObject* _completed = nullptr;
};

}  // namespace Korvane::Tessivar::Game
