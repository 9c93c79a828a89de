#pragma once

#include <functional>
#include <vector>

#include "business/it/ITBusiness.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// What a card shows: a project, for the company that is paid for it.
template <class Project>
struct ITCompanyProject {
    std::shared_ptr<ITBusiness> company;
    Project project;

    bool operator==(const ITCompanyProject&) const = default;
};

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
    using Item = ITCompanyProject<const ITProjectTemplate*>;
    static std::string PictureOf(const Item& item) { return item.project->ImageName; }
    void ConfigureCell(const Item& item, int index, std::function<void()> onTap);

    void Bind(Binder& find) override;

private:
    Label* _duration = nullptr;
    std::vector<Label*> _needs;
};

/// A project of the company: with its time while it runs, and ready to be turned in afterwards.
class ITProjectItem : public ITProjectCard {
public:
    using Item = ITCompanyProject<std::shared_ptr<ITProject>>;
    static std::vector<Item> ItemsOf(const std::shared_ptr<ITBusiness>& company, const ITProjects& projects);
    static std::string PictureOf(const Item& item) { return item.project->Picture(); }
    void ConfigureCell(const Item& item, int index, std::function<void()> onTap);

    void Bind(Binder& find) override;

private:
    SceneObject* _running = nullptr;
    Label* _projectTime = nullptr;
    ProgressBar* _progress = nullptr;
    SceneObject* _completed = nullptr;
};

}  // namespace Korvane::Tessivar::Game
