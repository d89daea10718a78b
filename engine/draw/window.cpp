#include "engine/draw/window.h"

#include "engine/base/log.h"
#include "engine/draw/pixels.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>

namespace orbrush {
namespace {

constexpr int WIDTH = 720, HEIGHT = 1280; // at scale 1
constexpr int ROOM_FOR_TITLE = 40;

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

template <class T, void (*DESTROY)(T*)> struct Destroy {
    void operator()(T* thing) const { DESTROY(thing); }
};

} // namespace

struct Window::Parts {
    std::unique_ptr<SDL_Window, Destroy<SDL_Window, SDL_DestroyWindow>> window;
    std::unique_ptr<SDL_Renderer, Destroy<SDL_Renderer, SDL_DestroyRenderer>> renderer;
    std::unique_ptr<SDL_Texture, Destroy<SDL_Texture, SDL_DestroyTexture>> texture;
};

PictureSize Window::FittingSize(const std::vector<float>& bakedScales) {
    SDL_Rect room{0, 0, WIDTH, HEIGHT};
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        SDL_GetDisplayUsableBounds(0, &room);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    float best = bakedScales.empty() ? 1 : bakedScales.front();
    for (float scale : bakedScales)
        if (WIDTH * scale <= float(room.w) && HEIGHT * scale + ROOM_FOR_TITLE <= float(room.h))
            best = std::max(best, scale);
    return {int(WIDTH * best), int(HEIGHT * best)};
}

Window::Window(const std::string& title, PictureSize picture)
    : parts(std::make_unique<Parts>()), picture(picture) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(std::string("there is no display: ") + SDL_GetError());
    // Rather than to none at all, the system draws to a display that nobody sees.
    if (!SDL_getenv("SDL_VIDEODRIVER") && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen")
        throw std::runtime_error("there is no display to open a window on");
    parts->window.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                         picture.width, picture.height, SDL_WINDOW_RESIZABLE));
    if (!parts->window)
        throw std::runtime_error(std::string("no window can be opened: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(parts->window.get(), picture.width / 3, picture.height / 3);

    // The picture is finished; a graphics card merely stretches it, and shows it in step with the monitor.
    SDL_Window* window = parts->window.get();
    parts->renderer.reset(
        SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC));
    if (!IsRealCard(parts->renderer.get())) {
        parts->renderer.reset();
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        parts->renderer.reset(SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE));
    }
    if (parts->renderer)
        parts->texture.reset(SDL_CreateTexture(parts->renderer.get(), SDL_PIXELFORMAT_ARGB8888,
                                               SDL_TEXTUREACCESS_STREAMING, picture.width, picture.height));
    if (!parts->texture)
        throw std::runtime_error(std::string("nothing can be drawn: ") + SDL_GetError());
    SDL_SetTextureBlendMode(parts->texture.get(), SDL_BLENDMODE_NONE);
}

Window::~Window() {
    parts.reset();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

SDL_Window* Window::Handle() const {
    return parts->window.get();
}

void Window::Tell(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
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

Rect Window::Shown() const {
    int width = 0, height = 0;
    SDL_GetWindowSize(parts->window.get(), &width, &height);
    const float scale = std::min(float(width) / float(picture.width), float(height) / float(picture.height));
    const Vec2 size{float(picture.width) * scale, float(picture.height) * scale};
    return {(float(width) - size.x) / 2, (float(height) - size.y) / 2, size.x, size.y};
}

Vec2 Window::ToPicture(Vec2 place) const {
    const Rect shown = Shown();
    return {(place.x - shown.x) * float(picture.width) / shown.width,
            float(picture.height) - (place.y - shown.y) * float(picture.height) / shown.height};
}

bool Window::IsInPicture(Vec2 place) const {
    return Shown().Contains(place);
}

void Window::Show(const Pixels& pixels) {
    SDL_Renderer* renderer = parts->renderer.get();
    SDL_UpdateTexture(parts->texture.get(), nullptr, pixels.data.data(), pixels.width * 4);
    // On some monitors a window has more pixels than its size tells.
    int windowWidth = 1, outputWidth = 1;
    SDL_GetWindowSize(parts->window.get(), &windowWidth, nullptr);
    SDL_GetRendererOutputSize(renderer, &outputWidth, nullptr);
    const float density = float(outputWidth) / float(std::max(1, windowWidth));
    const Rect shown = Shown();
    const SDL_Rect place{int(shown.x * density), int(shown.y * density), int(shown.width * density + 0.5f),
                         int(shown.height * density + 0.5f)};
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    SDL_RenderCopy(renderer, parts->texture.get(), nullptr, &place);
    SDL_RenderPresent(renderer);
}

void Window::Poll(const std::function<void(const SDL_Event&)>& handle) {
    for (SDL_Event event; SDL_PollEvent(&event);)
        handle(event);
}

} // namespace orbrush
