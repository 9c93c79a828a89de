#include "shell/widgets/ImageExtensions.h"

#include "core/DownloadService.h"
#include "core/GameServices.h"
#include "engine/base/Log.h"

namespace Korvane::Tessivar::Game {
namespace {

/// Lies on the image's object and knows which picture was asked for last.
class LatestSprite : public Component {
public:
    long request = 0;
    std::string path;
};

template <class Target>
Task<> Load(Ref<Target> target, Ref<LatestSprite> latest, std::string path, Ref<SceneObject> placeholder) {
    const long request = latest ? latest->request : 0;
    try {
        auto* service = Services::GameServices::Get<Services::IDownloadService>();
        if (!service) throw std::runtime_error("there is no download service");
        auto loading = service->LoadObject(path);
        const Picture picture = co_await loading;
        if (!target || !latest || latest->request != request || picture.IsEmpty()) co_return;
        target->SetPicture(picture);
        if (placeholder) placeholder->SetActive(false);
    } catch (const std::exception& error) {
        Log::Error("Sprite load error '" + path + "': " + error.what());
    }
}

template <class Target>
void Start(Target* target, std::string path, SceneObject* placeholder, bool showsPlaceholder) {
    if (path.empty()) Log::Error("Sprite name is null or empty.");
    if (!target) Log::Error("Image component is null.");
    LatestSprite* latest = nullptr;
    if (target) {
        latest = target->template Get<LatestSprite>();
        if (!latest) latest = &target->Object().template Add<LatestSprite>();
        ++latest->request;
        if (std::exchange(latest->path, path) != path) target->SetPicture(Picture());
    }
    if (showsPlaceholder && placeholder) placeholder->SetActive(true);
    Load(Ref<Target>(target), Ref<LatestSprite>(latest), std::move(path), Ref<SceneObject>(placeholder)).Forget();
}

}  // namespace

void LoadSprite(Image* targetImage, std::string spritePath, SceneObject* objectToDisableOnSuccess,
                bool isObjectEnableOnStart) {
    Start(targetImage, std::move(spritePath), objectToDisableOnSuccess, isObjectEnableOnStart);
}
void LoadSprite(PictureCard* targetCard, std::string spritePath, SceneObject* objectToDisableOnSuccess,
                bool isObjectEnableOnStart) {
    Start(targetCard, std::move(spritePath), objectToDisableOnSuccess, isObjectEnableOnStart);
}

}  // namespace Korvane::Tessivar::Game
