#include "tools/driver/texts/check_texts.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/screen.h"
#include "engine/object/component_type.h"
#include "engine/ui/layout_element.h"
#include "game/ui/text/row_text.h"
#include "tools/driver/script.h"
#include "tools/driver/texts/text_trial.h"
#include "tools/driver/texts/written_rows.h"

#include <algorithm>
#include <cstdio>

namespace orbrush {
namespace {

bool IsLook(Component& component) {
    return component.GetType().isDrawn || component.As<LayoutPart>() || component.As<LayoutItem>() ||
           component.As<LayoutElement>() || component.As<ZibText>();
}

/// Of a template that lies on a table, only what can be seen and what arranges it: nothing starts to act.
void KeepLooksOnly(const Object& top) {
    for (Ref<Component>& component : top.GetAllBelow<Component>(true))
        if (!IsLook(*component))
            component->GetObject().RemoveComponent(*component);
    App().world.DestroyCondemned();
}

/// Where templates are laid to be read.
class Table {
public:
    Table() {
        Scene& scene = App().world.AddScene("Texts");
        top = &scene.Add("Canvas");
        top->Add<Canvas>().sortingLayer = SortingLayer("ZibBlockableCanvas"); // over the home screen
    }

    void Try(const std::string& name, TextTrial& trial) {
        top->SetActive(false);
        const Ref<Object> made = App().templates.Make(name, top.Get());
        if (!made)
            return;
        KeepLooksOnly(*made);
        made->SetActive(true);
        top->SetActive(true);
        TryParts(*made, name, trial);
        for (const WrittenRows& each : written)
            if (each.templateName == name)
                TryRows(*made, each, trial);
        made->Destroy();
        App().world.DestroyCondemned();
    }

private:
    /// Hidden parts take turns in one place, so each is tried alone.
    void TryParts(Object& part, const std::string& name, TextTrial& trial) {
        std::vector<Ref<Object>> hidden;
        part.Walk(true, [&](const Object& object) {
            if (!object.IsActive() && object.GetParent()->IsActiveInTree())
                hidden.push_back(const_cast<Object*>(&object));
            return true;
        });
        for (int step = 0; step < 2; ++step) { // a canvas gets its size when it is first seen
            App().screen->Forget();
            App().screen->Visible();
            App().layout.Step();
        }
        trial.Try(
            part.GetAllBelow<Text>(), [](const Text&) { return true; },
            [&](const std::string& row) { return PlaceOf(row, name); });
        for (const Ref<Object>& object : hidden) {
            object->SetActive(true);
            TryParts(*object, name, trial);
            object->SetActive(false);
        }
    }

    static void TryRows(Object& made, const WrittenRows& place, TextTrial& trial) {
        const Ref<Object> object = made.Find(place.path);
        const Ref<Text> text = object ? object->Get<Text>() : nullptr;
        if (!text)
            throw std::runtime_error(WrittenRows::FILE + (": " + place.templateName) + " has no text at " +
                                     place.path);
        for (Object* above = &*object; above != &made; above = above->GetParent())
            above->SetActive(true);
        for (const std::string& row : place.rows) {
            text->text = Localization::Instance().GetRow(row)->GetStringDataByIndex(0);
            trial.Try(
                {text}, [](const Text&) { return true; },
                [](const std::string&) { return WrittenRows::FILE; });
        }
    }

    /// The line of a template that names a row.
    static std::string PlaceOf(const std::string& row, const std::string& name) {
        const std::string file = "templates/" + name + ".xml";
        const std::string source = ReadFile(App().options.resources + "/" + file).value_or("");
        const size_t at = row.empty() ? source.npos : source.find('"' + row + '"');
        if (at == source.npos)
            return file; // another template that it uses has the row
        return file + ":" + std::to_string(std::count(source.begin(), source.begin() + long(at), '\n') + 1);
    }

    Ref<Object> top;
    const std::vector<WrittenRows> written = ReadWrittenRows();
};

/// By an older name. Its text is tried, and named, where it stands.
bool IsForward(const std::string& name) {
    const std::string source = ReadFile(App().options.resources + "/templates/" + name + ".xml").value_or("");
    return source.starts_with("<template><use ") && std::ranges::count(source, '"') == 2;
}

bool Tell(const std::set<std::string>& faults) {
    for (const std::string& fault : faults)
        std::printf("%s\n", fault.c_str());
    return faults.empty();
}

} // namespace

bool CheckTexts(const ApplicationOptions& options) {
    SetLogToTerminal(LogLevel::Error, false);
    GameSession game(options);
    game.FinishStart();
    Table table;
    TextTrial trial;
    for (const std::string& name : App().templates.Names())
        if (!name.starts_with("gallery") && !name.starts_with("tools/") && // no player sees them
            !IsForward(name))
            table.Try(name, trial);
    return Tell(trial.Faults());
}

bool CheckPlayedTexts(const ApplicationOptions& options, const std::string& script) {
    GameSession game(options);
    game.texts = std::make_unique<TextWatch>();
    PlayScript(game, script);
    return Tell(game.texts->Faults());
}

} // namespace orbrush
