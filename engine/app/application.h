#pragma once

#include "engine/app/clock.h"
#include "engine/app/scene_loader.h"
#include "engine/base/random.h"
#include "engine/input/input.h"
#include "engine/motion/tweens.h"
#include "engine/object/signal.h"
#include "engine/object/world.h"
#include "engine/scene/templates.h"
#include "engine/ui/layout.h"
#include "engine/ui/pointers.h"

#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>

namespace orbrush {

class Pictures;
class Screen;

struct ApplicationOptions {
    std::string resources = "resources"; // scenes, templates, texts ...
    std::string baked = "build/baked";   // what the tools made of art and scores
    std::string saves;                   // empty: the user's data folder
    int width = 720, height = 1280;      // of the game's picture
    uint64_t seed = 1;
};

/// The running game: there is no state outside of it, so a test makes one, steps it and throws it away.
class Application {
public:
    explicit Application(ApplicationOptions options);
    ~Application();
    /// The one that runs. Throws when there is none.
    static Application& Current();

    const ApplicationOptions options;
    Clock clock;
    Random random;
    World world;
    Tweens tweens{clock};
    Input input{clock};
    Pointers pointers; // what the fingers meet
    Layout layout;
    Templates templates;
    SceneLoader scenes;
    const std::unique_ptr<Pictures> pictures; // by name
    const std::unique_ptr<Screen> screen;     // what is seen

    /// One step of 1/60 s. In the background only real time goes on.
    void Step();
    void SetInBackground(bool away);
    bool IsInBackground() const { return inBackground; }
    /// Asks the main loop to end; managers hear of it when it does.
    void Quit() { quitting = true; }
    bool IsQuitting() const { return quitting; }
    /// The pause notice, which saves, then the quit notice.
    void End();

    /// Something that lives as long as the application and is made when first asked for: what would
    /// otherwise be a global variable.
    template <class T> T& Service() {
        std::shared_ptr<void>& service = services[typeid(T)];
        if (!service)
            service = std::make_shared<T>();
        return *static_cast<T*>(service.get());
    }
    /// Differs for every application that this process has run.
    const int number;

    float AspectRatio() const { return float(options.height) / float(options.width); }

private:
    std::unordered_map<std::type_index, std::shared_ptr<void>> services;
    bool inBackground = false;
    bool quitting = false;
    bool ended = false;
};

inline Application& App() { return Application::Current(); }

} // namespace orbrush
