#include "engine/input/Clipboard.h"

#include <SDL.h>

namespace Engine {
namespace {

std::string& Kept() {
    static std::string text;
    return text;
}

bool HasSystem() {
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

}  // namespace

void Clipboard::SetText(const std::string& text) {
    Kept() = text;
    if (HasSystem()) SDL_SetClipboardText(text.c_str());
}

std::string Clipboard::GetText() {
    if (!HasSystem()) return Kept();
    char* text = SDL_GetClipboardText();
    if (!text) return {};
    std::string copy = text;
    SDL_free(text);
    return copy;
}

}  // namespace Engine
