#include "engine/draw/window.h"

#include "engine/base/log.h"
#include "engine/draw/pixels.h"

#include <SDL.h>

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <future>
#include <stdexcept>
#include <string_view>

namespace orbrush {
namespace {

constexpr int WIDTH = LAYOUT_SIZE.width, HEIGHT = LAYOUT_SIZE.height;
constexpr float FINEST = 1.5f; // pixels to a unit; art is baked no finer
constexpr int ROOM_FOR_TITLE = 40;

/// Only looks for one: to load a driver that then draws without a card takes longer than all else at the
/// start.
bool MayHaveCard() {
    std::error_code error;
    return std::filesystem::exists("/dev/dri", error) || std::filesystem::exists("/dev/nvidiactl", error);
}

/// Some "graphics cards" are programs; for them, copying the finished picture is ten times the work it is for
/// us.
bool IsRealCard(SDL_Renderer* renderer) {
    SDL_RendererInfo info;
    if (!renderer || SDL_GetRendererInfo(renderer, &info) != 0)
        return false;
    using GetText = const unsigned char* (*)(unsigned);
    constexpr unsigned GL_RENDERER_NAME = 0x1F01;
    const bool isOpenGl = std::string_view(info.name).starts_with("opengl");
    const auto getText = isOpenGl ? reinterpret_cast<GetText>(SDL_GL_GetProcAddress("glGetString")) : nullptr;
    const unsigned char* text = getText ? getText(GL_RENDERER_NAME) : nullptr;
    const std::string_view name = text ? reinterpret_cast<const char*>(text) : "";
    return name.find("llvmpipe") == name.npos && name.find("softpipe") == name.npos;
}

bool StartVideo() {
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    if (!SDL_getenv(
            "XDG_RUNTIME_DIR")) // then there is no Wayland, and asking for it would only print a complaint
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11");
    return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
}

/// What panels and docks leave free on the monitor.
SDL_Rect Room() {
    SDL_Rect room{0, 0, WIDTH, HEIGHT};
    if (StartVideo()) {
        SDL_GetDisplayUsableBounds(0, &room);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    return room;
}

template <class T, void (*DESTROY)(T*)> struct Destroy {
    void operator()(T* thing) const { DESTROY(thing); }
};

} // namespace

struct Window::Parts {
    std::unique_ptr<SDL_Window, Destroy<SDL_Window, SDL_DestroyWindow>> window;
    // Without a graphics card there is neither: the picture is copied into the window.
    std::unique_ptr<SDL_Renderer, Destroy<SDL_Renderer, SDL_DestroyRenderer>> renderer;
    std::unique_ptr<SDL_Texture, Destroy<SDL_Texture, SDL_DestroyTexture>> texture;
    std::future<void> clearing; // of the window's surface, before it is first used

    void UseCard() {
        constexpr Uint32 WANTED = SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC;
        renderer.reset(SDL_CreateRenderer(window.get(), -1, WANTED));
    }
};

bool Window::HasDisplay() {
    const bool hasVideo = StartVideo();
    // When there is none, SDL goes on with one that nobody sees, unless somebody asks for that.
    const bool isSeen = hasVideo && (SDL_getenv("SDL_VIDEODRIVER") ||
                                     std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen");
    if (hasVideo && !isSeen)
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return isSeen; // and stays connected: some displays start anew when the last program leaves them
}

void Window::RequireDisplay() {
    if (!HasDisplay())
        throw std::runtime_error("there is no display to open its window on");
}

PictureSize Window::FittingSize() {
    const SDL_Rect room = Room();
    const int height = std::min(room.h - ROOM_FOR_TITLE, room.w * HEIGHT / WIDTH);
    return {height * WIDTH / HEIGHT, height};
}

Window::Window(const std::string& title, PictureSize size) : parts(std::make_unique<Parts>()) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    if (!StartVideo())
        throw std::runtime_error(std::string("there is no display: ") + SDL_GetError());
    const SDL_Rect room = Room();
    parts->window.reset(SDL_CreateWindow(title.c_str(), room.x + (room.w - size.width) / 2, room.y,
                                         size.width, size.height, SDL_WINDOW_RESIZABLE));
    if (!parts->window)
        throw std::runtime_error(std::string("no window can be opened: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(parts->window.get(), WIDTH / 3, HEIGHT / 3);

    // The picture is finished; a graphics card merely shows it in step with the monitor.
    if (MayHaveCard())
        parts->UseCard();
    if (IsRealCard(parts->renderer.get()))
        return;
    parts->renderer.reset();
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    if (SDL_Surface* surface = SDL_GetWindowSurface(parts->window.get())) {
        // Its memory is new, and to get that takes the system longer than the first picture takes us.
        parts->clearing = std::async(std::launch::async, [surface] {
            std::memset(surface->pixels, 0, size_t(surface->pitch) * size_t(surface->h));
        });
        return;
    }
    parts->UseCard(); // Wayland lets nobody copy into a window, so a program has to do as a card
    if (!parts->renderer)
        throw std::runtime_error(std::string("nothing can be drawn: ") + SDL_GetError());
}

Window::~Window() {
    parts.reset();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

SDL_Window* Window::Handle() const {
    return parts->window.get();
}

void Window::SetIcon(const Pixels& icon) {
    Pixels plain = icon;
    RemovePremultiplication(plain.data.data(), plain.data.size());
    if (SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
            plain.data.data(), plain.width, plain.height, 32, plain.width * 4, SDL_PIXELFORMAT_ARGB8888)) {
        SDL_SetWindowIcon(parts->window.get(), surface);
        SDL_FreeSurface(surface);
    }
}

PictureSize Window::WantedPicture() const {
    int width = 0, height = 0;
    if (parts->renderer) // on some monitors a window has more pixels than its size tells
        SDL_GetRendererOutputSize(parts->renderer.get(), &width, &height);
    else
        SDL_GetWindowSize(parts->window.get(), &width, &height);
    const float part = std::min(1.0f, FINEST / PixelsPerUnit({width, height}));
    return {std::max(1, int(float(width) * part + 0.5f)), std::max(1, int(float(height) * part + 0.5f))};
}

Vec2 Window::ToPicture(Vec2 place) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(parts->window.get(), &width, &height);
    return {place.x * float(shown.width) / float(width),
            float(shown.height) - place.y * float(shown.height) / float(height)};
}

void Window::Show(const Pixels& pixels, const std::vector<PixelArea>& changed) {
    if (NeedsPicture() && changed != std::vector{PixelArea{0, 0, pixels.width, pixels.height}}) {
        shown = {pixels.width, pixels.height};
        return Show(pixels);
    }
    shown = {pixels.width, pixels.height};
    isExposed = false;
    if (!changed.empty())
        parts->renderer ? ShowByCard(pixels, changed) : CopyIntoWindow(pixels, changed);
}

void Window::ShowByCard(const Pixels& pixels, const std::vector<PixelArea>& changed) {
    SDL_Renderer* renderer = parts->renderer.get();
    int width = 0, height = 0;
    if (parts->texture)
        SDL_QueryTexture(parts->texture.get(), nullptr, nullptr, &width, &height);
    if (width != pixels.width || height != pixels.height) {
        parts->texture.reset(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888,
                                               SDL_TEXTUREACCESS_STREAMING, pixels.width, pixels.height));
        SDL_SetTextureBlendMode(parts->texture.get(), SDL_BLENDMODE_NONE);
    }
    for (const PixelArea& area : changed) {
        const SDL_Rect place{area.left, area.top, area.Width(), area.Height()};
        SDL_UpdateTexture(parts->texture.get(), &place, pixels.Row(area.top) + area.left, pixels.width * 4);
    }
    SDL_RenderCopy(renderer, parts->texture.get(), nullptr, nullptr);
    SDL_RenderPresent(renderer);
}

void Window::CopyIntoWindow(const Pixels& pixels, const std::vector<PixelArea>& changed) {
    if (parts->clearing.valid())
        parts->clearing.get();
    SDL_Surface* surface = SDL_GetWindowSurface(parts->window.get());
    if (!surface)
        return;
    const bool isOurs = surface->format->BytesPerPixel == 4 && surface->format->Rmask == 0xFF0000;
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormatFrom(
        const_cast<uint32_t*>(pixels.data.data()), pixels.width, pixels.height, 32, pixels.width * 4,
        isOurs ? surface->format->format : Uint32(SDL_PIXELFORMAT_ARGB8888));
    if (!picture)
        return;
    SDL_SetSurfaceBlendMode(picture, SDL_BLENDMODE_NONE);
    if (surface->w == picture->w && surface->h == picture->h) {
        std::vector<SDL_Rect> places;
        for (const PixelArea& area : changed) {
            places.push_back({area.left, area.top, area.Width(), area.Height()});
            SDL_BlitSurface(picture, &places.back(), surface, &places.back());
        }
        SDL_UpdateWindowSurfaceRects(parts->window.get(), places.data(), int(places.size()));
    } else {
        if (!isOurs || SDL_SoftStretchLinear(picture, nullptr, surface, nullptr) != 0)
            SDL_BlitScaled(picture, nullptr, surface, nullptr);
        SDL_UpdateWindowSurface(parts->window.get());
    }
    SDL_FreeSurface(picture);
}

void Window::Poll(const std::function<void(const SDL_Event&)>& handle) {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_EXPOSED)
            isExposed = true;
        handle(event);
    }
}

void Window::Wait(double seconds) {
    SDL_WaitEventTimeout(nullptr, std::max(1, int(seconds * 1000)));
}

bool Window::IsLeft() {
    const Uint32 flags = SDL_GetWindowFlags(parts->window.get());
    const bool hasFocus = flags & SDL_WINDOW_INPUT_FOCUS;
    hadFocus |= hasFocus;
    return (flags & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) || (hadFocus && !hasFocus);
}

} // namespace orbrush
