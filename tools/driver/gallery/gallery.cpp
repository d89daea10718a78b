/*
 * Shows one template at a time on a stage. OnStarted collects the page names and then reopens the
 * remembered page; Show destroys the old page and makes the wanted one.
 */
#include "tools/driver/gallery/gallery.h"

#include "engine/app/application.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {

const ComponentName<Gallery> GALLERY("Gallery");

/// The page that was open last is open again when a saved file reloads the scene.
struct LastPage {
    int page = 0;
};

} // namespace

void Gallery::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, Gallery, stage, title);
    members.Operation("Next", &Gallery::Next);
    members.Operation("Previous", &Gallery::Previous);
}

void Gallery::OnStarted() {
    pages = App().templates.Names("gallery");
    Show(App().Service<LastPage>().page);
}

void Gallery::Show(int wanted) {
    const int count = int(pages.size());
    if (count == 0)
        return;
    // Wraps at both ends: of 5 pages, -1 opens page 4 and 5 opens page 0. A remainder can be
    // negative in C++, hence the added count.
    page = App().Service<LastPage>().page = (wanted % count + count) % count;
    if (shown)
        shown->Destroy();
    const std::string& name = pages[size_t(page)];
    shown = App().templates.Make(name, stage.Get());
    // Without a slash, npos + 1 is 0 and the whole name stays.
    title->SetText(name.substr(name.find('/') + 1));
}

} // namespace orbrush
