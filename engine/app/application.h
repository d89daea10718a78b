#pragma once

#include "engine/app/clock.h"
#include "engine/app/machine_clock.h"
#include "engine/app/scene_loader.h"
#include "engine/base/date_time.h"
#include "engine/base/project_folder.h"
#include "engine/base/random.h"
#include "engine/input/input.h"
#include "engine/motion/tweens.h"
#include "engine/object/signal.h"
#include "engine/object/world.h"
#include "engine/scene/templates.h"
#include "engine/ui/layout.h"
#include "engine/ui/pointers.h"

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

namespace orbrush {

class HttpClient;
class HttpTransport;
class ObscuredStore;
class Pictures;
class PreferenceStore;
struct PictureSize;
class Screen;
class SoundMixer;

struct ApplicationOptions {
    std::string resources = ProjectFolder() + "/resources"; // scenes, templates, texts ...
    std::string baked = ProjectFolder() + "/build/baked";   // what the tools made of art and scores
    std::string saves;                                      // empty: the user's data folder
    std::string secrets;          // keys that the program itself must not hold; empty: the user's settings
    std::string language;         // the device's, by its English name; empty: what the system says
    bool hasLoudspeakers = false; // else sounds only take their time
    bool watchesMemory = false;   // components hear when the machine runs short of it
    bool isInWindow = false;      // gets files and memory ready, so that no picture waits for them
    DateTime startsAt;            // the device's clock at the start; never: the real one
    MachineClock machineClock;    // at the start, where startsAt is set
    /// What carries requests to the outside world; the network by default.
    std::function<std::unique_ptr<HttpTransport>()> makeTransport;
    int width = 720, height = 1280; // of the game's picture at the start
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
    const std::unique_ptr<PreferenceStore> plainStore;
    const std::unique_ptr<ObscuredStore> obscuredStore;
    const std::unique_ptr<SoundMixer> sound;
    const std::unique_ptr<HttpClient> http;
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

    /// What the device's own clock says, in UTC. Players can set it; the trusted clock tells the truth.
    DateTime DeviceTime() const;
    void ShiftDeviceTime(TimeSpan by) { deviceShift = deviceShift + by; }
    MachineClock ReadMachineClock() const;
    /// For tools and tests: all clocks of the device go on by that much.
    void PassTime(TimeSpan time);

    /// Something that lives as long as the application and is made when first asked for: what would
    /// otherwise be a global variable.
    template <class T> T& Service() {
        static char key; // names won't do: two files may each have a type of their own by the same name
        std::shared_ptr<void>& service = ServiceAt(&key);
        if (!service)
            service.reset(new T()); // hundreds of files ask: make_shared compiles longer
        return *static_cast<T*>(service.get());
    }
    /// Differs for every application that this process has run.
    const int number;

    /// Of the game's picture, in pixels. It changes when a player resizes the window.
    Vec2 ScreenSize() const;
    float AspectRatio() const { return ScreenSize().y / ScreenSize().x; }
    void Resize(PictureSize size);

private:
    std::shared_ptr<void>& ServiceAt(const void* key);
    void LookAfterMachine();
    void FitArt();

    std::unordered_map<const void*, std::shared_ptr<void>> services;
    TimeSpan deviceShift, passed;
    double artFitsAt = 0; // in real time: once the window keeps its size
    bool wasMemoryShort = false;
    bool inBackground = false;
    bool quitting = false;
    bool ended = false;
};

inline Application& App() {
    return Application::Current();
}

} // namespace orbrush
