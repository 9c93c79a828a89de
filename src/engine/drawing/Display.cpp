#include "engine/drawing/Display.h"

#include <SDL.h>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/drawing/Canvas.h"

namespace Engine {
namespace {

/// More parts than this cost more than the space between them.
constexpr std::size_t MostParts = 6;

float Area(const Rect& rect) {
    return rect.width * rect.height;
}

[[noreturn]] void Fail(const char* what) {
    throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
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

    Size PixelSize() const {
        int width = 0;
        int height = 0;
        if (SDL_GetRendererOutputSize(renderer, &width, &height) != 0) SDL_GetWindowSize(window, &width, &height);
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
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("There is no screen");
    window.ownsVideo = true;

    SDL_Rect desktop{0, 0, width, height};
    SDL_GetDisplayUsableBounds(0, &desktop);
    // Room for the window's title.
    const float fits = std::min({1.0f, static_cast<float>(desktop.h) * 0.92f / static_cast<float>(height),
                                 static_cast<float>(desktop.w) / static_cast<float>(width)});
    window.window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                     static_cast<int>(static_cast<float>(width) * fits),
                                     static_cast<int>(static_cast<float>(height) * fits),
                                     SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window.window) Fail("The window does not open");
    SDL_SetWindowMinimumSize(window.window, 240, 400);
    window.renderer = SDL_CreateRenderer(window.window, -1, SDL_RENDERER_PRESENTVSYNC);
    if (!window.renderer) window.renderer = SDL_CreateRenderer(window.window, -1, SDL_RENDERER_SOFTWARE);
    if (!window.renderer) Fail("The window cannot be drawn on");
    const Size size = window.PixelSize();
    display->Resize(static_cast<int>(size.width), static_cast<int>(size.height));
    return display;
}

std::unique_ptr<Display> Display::OpenInMemory(int width, int height) {
    std::unique_ptr<Display> display(new Display);
    display->Resize(width, height);
    return display;
}

bool Display::HasWindow() const {
    return _window != nullptr;
}

SDL_Window* Display::GetWindow() const {
    return _window ? _window->window : nullptr;
}

Size Display::PixelSize() const {
    return {static_cast<float>(_pixels.Width()), static_cast<float>(_pixels.Height())};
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
    _pixels = Bitmap(std::max(1, width), std::max(1, height));
    if (_window && _window->texture) {
        SDL_DestroyTexture(_window->texture);
        _window->texture = nullptr;
    }
    DamageAll();
}

void Display::DamageAll() {
    _damage = {{0, 0, PixelSize().width, PixelSize().height}};
}

void Display::Damage(const Rect& pixels) {
    Rect part = Rect::FromEdges(std::floor(pixels.Left()), std::floor(pixels.Top()), std::ceil(pixels.Right()),
                                std::ceil(pixels.Bottom()))
                    .Intersection({0, 0, PixelSize().width, PixelSize().height});
    if (part.IsEmpty()) return;
    // Parts never overlap: translucent things would be drawn twice.
    for (std::size_t i = 0; i < _damage.size();) {
        const Rect both = part.Union(_damage[i]);
        const bool isCheaper = Area(both) <= (Area(part) + Area(_damage[i])) * 1.2f;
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
    const std::vector<Rect> parts = std::exchange(_damage, {});
    for (const Rect& part : parts) {
        Canvas canvas(_pixels, part);
        draw(canvas);
    }
    if (_window) Show(parts);
    return true;
}

void Display::Show(const std::vector<Rect>& parts) {
    Window& window = *_window;
    const auto update = [&](const Rect& part) {
        const SDL_Rect area{static_cast<int>(part.x), static_cast<int>(part.y), static_cast<int>(part.width),
                            static_cast<int>(part.height)};
        return SDL_UpdateTexture(window.texture, &area, _pixels.Row(area.y) + area.x, _pixels.Width() * 4) == 0;
    };
    const Rect all{0, 0, PixelSize().width, PixelSize().height};
    if (!window.texture) {
        window.texture = SDL_CreateTexture(window.renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                           _pixels.Width(), _pixels.Height());
        if (!window.texture || !update(all)) {
            Log::Error(std::string("The picture cannot be shown: ") + SDL_GetError());
            return;
        }
        SDL_SetTextureBlendMode(window.texture, SDL_BLENDMODE_NONE);
    } else {
        for (const Rect& part : parts)
            update(part);
    }
    SDL_RenderCopy(window.renderer, window.texture, nullptr, nullptr);
    SDL_RenderPresent(window.renderer);
}

bool Display::HandleEvent(const SDL_Event& event) {
    if (!_window) return false;
    if (event.type == SDL_RENDER_DEVICE_RESET || event.type == SDL_RENDER_TARGETS_RESET) {
        // The picture itself is still in memory: it only has to be handed over again.
        if (_window->texture) SDL_DestroyTexture(_window->texture);
        _window->texture = nullptr;
        Show({});
        return false;
    }
    if (event.type != SDL_WINDOWEVENT || event.window.windowID != SDL_GetWindowID(_window->window)) return false;
    if (event.window.event == SDL_WINDOWEVENT_EXPOSED) Show({});
    if (event.window.event != SDL_WINDOWEVENT_SIZE_CHANGED) return false;
    const Size size = _window->PixelSize();
    if (size == PixelSize()) return false;
    Resize(static_cast<int>(size.width), static_cast<int>(size.height));
    return true;
}

}  // namespace Engine
