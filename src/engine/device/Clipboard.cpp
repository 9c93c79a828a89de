/*
 * Passes text to and from the SDL clipboard while SDL's video part is running, and otherwise uses
 * a string kept in the process.
 */
#include "engine/device/Clipboard.h"

#include <SDL.h>

namespace Engine {
namespace {

std::string ownText;

bool IsShared() {
    return (SDL_WasInit(SDL_INIT_VIDEO) & SDL_INIT_VIDEO) != 0;
}

}  // namespace

void Clipboard::SetText(const std::string& text) {
    ownText = text;
    if (IsShared()) SDL_SetClipboardText(text.c_str());
}

std::string Clipboard::Text() {
    if (!IsShared()) return ownText;
    char* text = SDL_GetClipboardText();
    // Copied before SDL's buffer is freed.
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

}  // namespace Engine
