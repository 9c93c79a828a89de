#pragma once

#include <functional>
#include <vector>

#include "engine/ui/Label.h"
#include "engine/ui/List.h"
#include "engine/ui/View.h"
#include "platform/device/PhotoLibrary.h"

namespace Korvane::Tessivar::Game {

/// The window of the desktop's `PhotoLibrary`, in place of a phone's gallery: folders to walk through, photos to tap.
class PhotoPicker : public View, public ListSource {
public:
    /// `onPicked` is not called when the player leaves without a photo.
    static void Pick(std::function<void(const Picture&)> onPicked);

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;

    int GetItemCount() override { return static_cast<int>(_entries.size()); }
    void SetCell(SceneObject& cell, int index) override;

private:
    void Browse(std::filesystem::path folder);
    void Choose(Platform::PhotoLibrary::Entry entry);

    std::function<void(const Picture&)> _onPicked;
    std::filesystem::path _folder;
    std::vector<Platform::PhotoLibrary::Entry> _entries;
    List* _list = nullptr;
    Label* _folderName = nullptr;
    SceneObject* _empty = nullptr;
};

}  // namespace Korvane::Tessivar::Game
