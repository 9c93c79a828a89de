#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/ui/Image.h"
#include "engine/ui/PictureCard.h"

namespace Korvane::Tessivar::Game {

/// Loads a picture, downloaded if need be, into an image; returns at once. The placeholder, as a rule a spinner, shows
/// until it is there and stays when it does not come. Lists use their cells again, so the picture before goes at once,
/// and only the latest one asked for comes to stand in an image.
void LoadSprite(Image* targetImage, std::string spritePath, SceneObject* objectToDisableOnSuccess,
                bool isObjectEnableOnStart = true);
void LoadSprite(PictureCard* targetCard, std::string spritePath, SceneObject* objectToDisableOnSuccess,
                bool isObjectEnableOnStart = true);

}  // namespace Korvane::Tessivar::Game
