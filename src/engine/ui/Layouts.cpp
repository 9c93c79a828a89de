/*
 * Finds layout files on disk, keeps them parsed and opens them as screens or hands them out as
 * templates. Open, OpenText and GetTemplate lead to a LayoutBuilder, which in turn comes back to
 * LayoutFiles::Template for each `use`. Files, made templates and openers live in one shared
 * state, and an opener must be registered before a screen that names it is opened.
 */
#include "engine/ui/Layouts.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <sstream>

#include "engine/ui/LayoutBuilder.h"
#include "engine/ui/LayoutFiles.h"

namespace Engine {
namespace {

// `files` is keyed by the path below the folder, such as "templates/row.xml", and `templates` by
// the bare name, such as "row".
struct LayoutsState {
    std::filesystem::path folder = "assets/layouts";
    std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>> files;
    std::map<std::string, std::shared_ptr<const Template>, std::less<>> templates;
    std::map<std::string, std::function<void(SceneObject&)>, std::less<>> openers;
};

LayoutsState& SharedLayouts() {
    static LayoutsState state;
    return state;
}

std::shared_ptr<const LayoutFile> Read(const std::string& name) {
    const auto known = SharedLayouts().files.find(name);
    if (known != SharedLayouts().files.end()) return known->second;
    std::ifstream stream(SharedLayouts().folder / name);
    // A missing file is not remembered, so it is found once it exists. One that does not parse
    // throws in the next step and is not stored either.
    if (!stream) return nullptr;
    std::ostringstream text;
    text << stream.rdbuf();
    auto file = std::make_shared<const LayoutFile>(name, text.str());
    SharedLayouts().files.emplace(name, file);
    return file;
}

SceneObject& Build(const std::shared_ptr<const LayoutFile>& file, SceneObject& parent) {
    const pugi::xml_node root = file->Root();
    const std::string opener = root.attribute("opener").value();
    const auto known = SharedLayouts().openers.find(opener);
    // Checked before the child is added, so a wrong name leaves the parent as it was.
    if (!opener.empty() && known == SharedLayouts().openers.end()) {
        throw LayoutError(file->Place(root) + ": there is no opener \"" + opener + "\"");
    }
    SceneObject& screen = parent.AddChild(root.attribute("name").value(), false);
    try {
        LayoutBuilder(file).Fill(root, screen);
    } catch (...) {
        // Takes the half-built screen away again before the error goes on to the caller.
        screen.Destroy();
        throw;
    }
    // Runs last, when the screen has its children and its views are bound.
    if (!opener.empty()) known->second(screen);
    return screen;
}

}  // namespace

std::shared_ptr<const LayoutFile> LayoutFiles::Template(std::string_view name, const std::string& usedIn) {
    auto file = Read("templates/" + std::string(name) + ".xml");
    if (!file) throw LayoutError(usedIn + ": there is no template \"" + std::string(name) + "\"");
    return file;
}

std::shared_ptr<const LayoutFile> LayoutFiles::Screen(std::string_view name) {
    auto file = Read(std::string(name) + ".xml");
    if (!file) throw LayoutError("There is no layout " + std::string(name) + ".xml");
    return file;
}

void Layouts::SetFolder(const std::filesystem::path& folder) {
    // The stored names are relative to the folder, so they would stand for the wrong files after a
    // change.
    Clear();
    SharedLayouts().folder = folder;
}

std::vector<std::string> Layouts::Screens() {
    std::vector<std::string> names;
    // Does not go into subfolders, so templates are left out. The order of a directory is not
    // defined, hence the sort.
    for (const auto& entry : std::filesystem::directory_iterator(SharedLayouts().folder)) {
        if (entry.path().extension() == ".xml") names.push_back(entry.path().stem().string());
    }
    std::sort(names.begin(), names.end());
    return names;
}

bool Layouts::Has(std::string_view name) {
    return std::filesystem::exists(SharedLayouts().folder / (std::string(name) + ".xml"));
}

SceneObject& Layouts::Open(std::string_view name, SceneObject& parent) {
    return Build(LayoutFiles::Screen(name), parent);
}
// The text is not stored, but a `use` in it still reads its template from the folder.
SceneObject& Layouts::OpenText(const std::string& xml, SceneObject& parent, const std::string& file) {
    return Build(std::make_shared<const LayoutFile>(file, xml), parent);
}

std::shared_ptr<const Template> Layouts::GetTemplate(std::string_view name) {
    const auto known = SharedLayouts().templates.find(name);
    if (known != SharedLayouts().templates.end()) return known->second;
    const std::shared_ptr<const LayoutFile> file = LayoutFiles::Template(name, "code");
    // No parameters are passed, so braces without a default throw when an object is filled, not
    // here.
    auto made = std::make_shared<const Template>(std::string(name), [file](SceneObject& object) {
        LayoutBuilder(file).Fill(file->Root().first_child(), object);
    });
    SharedLayouts().templates.emplace(name, made);
    return made;
}

void Layouts::AddOpener(const std::string& name, std::function<void(SceneObject&)> add) {
    SharedLayouts().openers[name] = std::move(add);
}
// Openers stay registered. Files and templates already handed out live on through their shared
// pointers.
void Layouts::Clear() {
    SharedLayouts().files.clear();
    SharedLayouts().templates.clear();
}

}  // namespace Engine
