#include "game/start/last_words.h"

#include "engine/app/application.h"
#include "engine/app/main_loop.h"
#include "engine/draw/window.h"
#include "engine/object/component_type.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<LastWords> LAST_WORDS("LastWords");
} // namespace

void LastWords::Describe(Members& m) {
    Component::Describe(m);
    m.Add("words", &LastWords::words).Required();
    m.Operation("Close", &LastWords::Close);
}

void LastWords::Show(Application& application, const std::string& text) {
    application.scenes.Load("LastWords");
    application.Step();
    application.world.Find<LastWords>()->words->Set(text);
    Window window("Orbrush", {application.options.width, application.options.height});
    RunInWindow(application, window);
}

void LastWords::Close() {
    App().Quit();
}

void LastWords::OnStep() {
    if (App().input.WasPressed(Key::Escape) || App().input.WasPressed(Key::Enter))
        Close();
}

} // namespace orbrush
