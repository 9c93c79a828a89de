/*
 * Walks through folders in a list and hands back one photo. `Pick` opens the screen and stores the
 * callback, showing it browses the first folder, and a tapped cell comes back to `Choose`, which
 * either browses deeper or loads the photo. `Browse` is the one place that changes `_folder` and
 * `_entries`, and it reloads the list after both.
 */
#include "shell/phone/PhotoPicker.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "shell/windows/ErrorWindowHandler.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

using Platform::PhotoLibrary;

namespace {

// A cell for one entry. The list fills it again through `Show`, so it holds nothing of the entry
// but the function to call.
class PhotoPickerItem : public View {
public:
    void Show(const PhotoLibrary::Entry& entry, std::function<void()> choose) {
        _icon->SetPicture(entry.isFolder ? "icon_folder" : "icon_image");
        _icon->SetColour(entry.isFolder ? "textSecondary" : "accent");
        _name->SetText(entry.path.filename().string());
        _choose = std::move(choose);
    }

    void Bind(Binder& find) override {
        find("icon", _icon);
        find("name", _name);
        Get<Button>()->Clicked().Subscribe(this, &PhotoPickerItem::Choose);
    }

private:
    void Choose() {
        // A folder gives this cell another entry.
        if (const auto choose = _choose) choose();
    }

    Image* _icon = nullptr;
    Label* _name = nullptr;
    std::function<void()> _choose;
};

}  // namespace

REGISTER_COMPONENT(PhotoPickerItem);
REGISTER_COMPONENT(PhotoPicker);

void PhotoPicker::Pick(std::function<void(const Picture&)> onPicked) {
    ScreenManager::Instance->Show<PhotoPicker>()._onPicked = std::move(onPicked);
}

void PhotoPicker::Bind(Binder& find) {
    find("files", _list);
    find("folder", _folderName);
    find("empty", _empty);
    // The parent of a root folder is the root itself, so going up ends there.
    find.OnClick("up", [this] { Browse(_folder.parent_path()); });
}

void PhotoPicker::OnCreated() {
    _list->SetSource(*this);
}

void PhotoPicker::OnShown() {
    Browse(PhotoLibrary::FirstFolder());
}

void PhotoPicker::Browse(std::filesystem::path folder) {
    _folder = std::move(folder);
    _entries = PhotoLibrary::Browse(_folder);
    // "/home/photos" is shown as "photos"; a root such as "/" has no file name and is shown whole.
    _folderName->SetText((_folder.has_filename() ? _folder.filename() : _folder).string());
    _empty->SetActive(_entries.empty());
    _list->Reload(true);
}

void PhotoPicker::SetCell(SceneObject& cell, int index) {
    const PhotoLibrary::Entry& entry = _entries[static_cast<std::size_t>(index)];
    // The entry is captured by value: `Browse` replaces `_entries`, and a reference into it would
    // dangle.
    cell.Get<PhotoPickerItem>()->Show(entry, [this, entry] { Choose(entry); });
}

void PhotoPicker::Choose(PhotoLibrary::Entry entry) {
    if (entry.isFolder) return Browse(std::move(entry.path));
    ScreenOpener::Of(*this).ActOnce([&] {
        const Picture photo = PhotoLibrary::Load(entry.path);
        if (!photo) {
            ScreenOf<ErrorWindowHandler>().ShowError("photo_unreadable", "photo_formats");
        } else if (_onPicked) {
            // The picture ends with this block, so a callback that wants it for longer has to copy
            // it.
            _onPicked(photo);
        }
        return !photo.IsEmpty();
    });
}

}  // namespace Korvane::Tessivar::Game
