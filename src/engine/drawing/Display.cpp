#include "engine/drawing/Display.h"

#include <SDL.h>
#include <stdexcept>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/drawing/Canvas.h"

namespace Engine {
namespace {

/// Beginning a part costs about as much as drawing this many pixels.
constexpr float PartCost = 4000;
/// More parts than this cost more than the space between them.
constexpr std::size_t MostParts = 96;

float Area(const Rect& rect) {
    return rect.width * rect.height;
}

/// Phones show a picture through their graphics chip. A desktop copies what changed straight into its window: with a
/// small part changed that is far cheaper, above all where graphics are emulated. Not on Wayland: SDL has no surface of
/// its own there, and a wrong one on a screen that enlarges. SDL_RENDER_DRIVER names a driver to use instead.
bool UsesRenderer(const std::string& driver) {
    return Display::IsOnPhone() || driver == "wayland" || SDL_GetHint(SDL_HINT_RENDER_DRIVER);
}

/// SDL falls back to such a driver where there is no screen: a game that nobody sees would hold the save.
bool ShowsNothing(const std::string& driver) {
    const char* wanted = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    return (driver == "offscreen" || driver == "dummy") &&
           std::string(wanted ? wanted : "").find(driver) == driver.npos;
}

[[noreturn]] void Fail(const char* what) {
    throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

/// Of the first screen that panels leave at least half of. Desktops tell one rectangle for all screens: a panel between
/// two of them may take one away, and every window then opens on the other one, or half under the panel.
SDL_Rect FindRoom() {
    SDL_Rect whole{};
    SDL_Rect room{};
    for (int screen = 0; SDL_GetDisplayBounds(screen, &whole) == 0; ++screen) {
        SDL_GetDisplayUsableBounds(screen, &room);
        if (room.w >= whole.w / 2 && room.h >= whole.h / 2) return room;
    }
    SDL_GetDisplayBounds(0, &whole);
    return whole;
}

SDL_Rect ToArea(const Rect& part) {
    return {static_cast<int>(part.x), static_cast<int>(part.y), static_cast<int>(part.width),
            static_cast<int>(part.height)};
}

}  // namespace

struct Display::Window {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    SDL_Texture* texture = nullptr;
    bool ownsVideo = false;

    ~Window() {
        if (texture) SDL_DestroyTexture(texture);
        if (renderer) SDL_DestroyRenderer(renderer);
        if (window) SDL_DestroyWindow(window);
        if (ownsVideo) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    /// A new one instead of the last, whose texture goes with it.
    bool OpenRenderer() {
        if (renderer) {
            SDL_DestroyRenderer(renderer);
            // After a loss SDL has made a context by itself, which nobody uses.
            if (SDL_GLContext unused = SDL_GL_GetCurrentContext()) SDL_GL_DeleteContext(unused);
        }
        texture = nullptr;
        // On Wayland the renderer would wait as the loop does, and more than a third of the pictures would be lost.
        const bool waits = std::string_view(SDL_GetCurrentVideoDriver()) != "wayland";
        renderer = SDL_CreateRenderer(window, -1, waits ? SDL_RENDERER_PRESENTVSYNC : 0);
        return renderer != nullptr;
    }

    Size PixelSize() const {
        int width = 0;
        int height = 0;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        return {static_cast<float>(width), static_cast<float>(height)};
    }
};

Display::Display() = default;
Display::~Display() = default;

std::unique_ptr<Display> Display::OpenWindow(const std::string& title, int width, int height) {
    std::unique_ptr<Display> display(new Display);
    display->_window = std::make_unique<Window>();
    Window& window = *display->_window;
    // One finger would otherwise arrive twice, as a touch and as a mouse.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    // The click that brings the window back counts, as in other programs.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("There is no screen");
    window.ownsVideo = true;
    const std::string driver = SDL_GetCurrentVideoDriver();
    if (ShowsNothing(driver)) throw std::runtime_error("There is no screen");
    // Elsewhere the window may have no other surface than an accelerated one.
    if (driver == "x11") SDL_SetHintWithPriority(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0", SDL_HINT_DEFAULT);

    const SDL_Rect desktop = FindRoom();
    // Room for the window's title.
    const float fits = std::min({1.0f, static_cast<float>(desktop.h) * 0.92f / static_cast<float>(height),
                                 static_cast<float>(desktop.w) / static_cast<float>(width)});
    // The desktop puts it above, and counts from its edge.
    constexpr int HalfTitle = 20;
    const int shownWidth = static_cast<int>(static_cast<float>(width) * fits);
    const int shownHeight = static_cast<int>(static_cast<float>(height) * fits);
    window.window = SDL_CreateWindow(title.c_str(), desktop.x + (desktop.w - shownWidth) / 2,
                                     desktop.y + (desktop.h - shownHeight) / 2 - HalfTitle, shownWidth, shownHeight,
                                     SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window.window) Fail("The window does not open");
    SDL_SetWindowMinimumSize(window.window, 240, 400);
    const bool canDraw = UsesRenderer(driver) ? window.OpenRenderer() : SDL_GetWindowSurface(window.window) != nullptr;
    if (!canDraw) Fail("The window cannot be drawn on");
    const Size size = window.PixelSize();
    display->Resize(static_cast<int>(size.width), static_cast<int>(size.height));
    return display;
}

std::unique_ptr<Display> Display::OpenInMemory(int width, int height) {
    std::unique_ptr<Display> display(new Display);
    display->Resize(width, height);
    return display;
}

bool Display::IsOnPhone() {
    const std::string platform = SDL_GetPlatform();
    return platform == "Android" || platform == "iOS";
}

bool Display::HasWindow() const {
    return _window != nullptr;
}

void Display::SetIcon(const Bitmap& icon) {
    if (!_window) return;
    std::vector<std::uint8_t> bytes = icon.ToRgba();
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(bytes.data(), icon.Width(), icon.Height(), 32,
                                                              icon.Width() * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(_window->window, surface);
    SDL_FreeSurface(surface);
}

std::vector<int> Display::RefreshRates() const {
    std::vector<int> rates;
    const int screen = _window ? std::max(0, SDL_GetWindowDisplayIndex(_window->window)) : 0;
    const int modes = _window ? SDL_GetNumDisplayModes(screen) : 0;
    for (int i = 0; i < modes; ++i) {
        SDL_DisplayMode mode{};
        if (SDL_GetDisplayMode(screen, i, &mode) == 0 && mode.refresh_rate > 0) rates.push_back(mode.refresh_rate);
    }
    return rates.empty() ? std::vector{60} : rates;
}

Point Display::ToPixels(Point inWindow) const {
    if (!_window) return inWindow;
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(_window->window, &width, &height);
    if (width <= 0 || height <= 0) return inWindow;
    return {inWindow.x * PixelSize().width / static_cast<float>(width),
            inWindow.y * PixelSize().height / static_cast<float>(height)};
}

void Display::Resize(int width, int height) {
    _size = {static_cast<float>(std::max(1, width)), static_cast<float>(std::max(1, height))};
    _pixels = {};
    if (_window && _window->texture) {
        SDL_DestroyTexture(_window->texture);
        _window->texture = nullptr;
    }
    DamageAll();
}

Rect Display::Whole() const {
    return {0, 0, PixelSize().width, PixelSize().height};
}

void Display::DamageAll() {
    _damage = {Whole()};
}

void Display::Damage(const Rect& pixels) {
    Rect part = Rect::FromEdges(std::floor(pixels.Left()), std::floor(pixels.Top()), std::ceil(pixels.Right()),
                                std::ceil(pixels.Bottom()))
                    .Intersection(Whole());
    if (part.IsEmpty()) return;
    // Parts never overlap: translucent things would be drawn twice.
    for (std::size_t i = 0; i < _damage.size();) {
        const Rect both = part.Union(_damage[i]);
        const bool isCheaper = Area(both) <= (Area(part) + Area(_damage[i])) * 1.2f + PartCost;
        if (!part.Intersects(_damage[i]) && !isCheaper) {
            ++i;
            continue;
        }
        part = both;
        _damage.erase(_damage.begin() + static_cast<std::ptrdiff_t>(i));
        i = 0;
    }
    _damage.push_back(part);
    if (_damage.size() <= MostParts) return;
    for (const Rect& other : _damage)
        part = part.Union(other);
    _damage = {part};
}

bool Display::Draw(const std::function<void(Canvas&)>& draw) {
    if (_damage.empty()) return false;
    if (_pixels.IsEmpty()) _pixels = Bitmap(static_cast<int>(_size.width), static_cast<int>(_size.height));
    const std::vector<Rect> parts = std::exchange(_damage, {});
    for (const Rect& part : parts) {
        Canvas canvas(_pixels, part);
        draw(canvas);
    }
    if (_window) Show(parts);
    return true;
}

void Display::Show(const std::vector<Rect>& parts) {
    if (_pixels.IsEmpty()) return;
    const bool isShown = _window->renderer ? ShowByRenderer(parts) : ShowBySurface(parts);
    if (!isShown) Log::Error(std::string("The picture cannot be shown: ") + SDL_GetError());
}

bool Display::ShowBySurface(const std::vector<Rect>& parts) {
    SDL_Surface* surface = SDL_GetWindowSurface(_window->window);
    if (!surface) return false;
    std::vector<SDL_Rect> areas;
    for (const Rect& part : parts)
        areas.push_back(ToArea(part));
    const SDL_Rect whole{0, 0, std::min(surface->w, _pixels.Width()), std::min(surface->h, _pixels.Height())};
    for (SDL_Rect& area : areas) {
        // The window may have a new size that its event has not told yet.
        if (!SDL_IntersectRect(&area, &whole, &area)) area = {};
        if (area.w == 0) continue;
        auto* target = static_cast<std::uint8_t*>(surface->pixels) +
                       static_cast<std::ptrdiff_t>(area.y) * surface->pitch +
                       static_cast<std::ptrdiff_t>(area.x) * surface->format->BytesPerPixel;
        if (SDL_ConvertPixels(area.w, area.h, SDL_PIXELFORMAT_ARGB8888, _pixels.Row(area.y) + area.x,
                              _pixels.Width() * 4, surface->format->format, target, surface->pitch) != 0) {
            return false;
        }
    }
    return SDL_UpdateWindowSurfaceRects(_window->window, areas.data(), static_cast<int>(areas.size())) == 0;
}

bool Display::ShowByRenderer(const std::vector<Rect>& parts) {
    Window& window = *_window;
    const auto update = [&](const SDL_Rect& area) {
        return SDL_UpdateTexture(window.texture, &area, _pixels.Row(area.y) + area.x, _pixels.Width() * 4) == 0;
    };
    if (!window.texture) {
        window.texture = SDL_CreateTexture(window.renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                           _pixels.Width(), _pixels.Height());
        if (!window.texture || !update({0, 0, _pixels.Width(), _pixels.Height()})) return false;
        SDL_SetTextureBlendMode(window.texture, SDL_BLENDMODE_NONE);
    } else {
        for (const Rect& part : parts)
            update(ToArea(part));
    }
    if (SDL_RenderCopy(window.renderer, window.texture, nullptr, nullptr) != 0) return false;
    SDL_RenderPresent(window.renderer);
    return true;
}

bool Display::HandleEvent(const SDL_Event& event) {
    if (!_window) return false;
    if (event.type == SDL_RENDER_DEVICE_RESET || event.type == SDL_RENDER_TARGETS_RESET) {
        // The picture itself is still in memory: it only has to be handed over again. A phone that has taken the
        // graphics chip from a game in the background leaves the old renderer without one for good.
        if (_window->renderer) _window->OpenRenderer();
        Show({Whole()});
        return false;
    }
    // A phone's screen is empty then, and nothing says that it is exposed. A lost renderer is told of right after it.
    if (event.type == SDL_APP_DIDENTERFOREGROUND && !SDL_HasEvent(SDL_RENDER_DEVICE_RESET)) Show({Whole()});
    if (event.type != SDL_WINDOWEVENT || event.window.windowID != SDL_GetWindowID(_window->window)) return false;
    if (event.window.event == SDL_WINDOWEVENT_EXPOSED) Show({Whole()});
    if (event.window.event != SDL_WINDOWEVENT_SIZE_CHANGED) return false;
    const Size size = _window->PixelSize();
    if (size == PixelSize()) return false;
    Resize(static_cast<int>(size.width), static_cast<int>(size.height));
    return true;
}

}  // namespace Engine
