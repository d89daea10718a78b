/*
 * Answers questions about the screen from its list of visible draw items. The searches drop items
 * without a graphic or too faint to see, and objects with nothing inside the picture. FindSeen
 * goes from the topmost item down and returns one object, while FindPressPlaces and DescribeScreen
 * go the other way and gather one entry per object. ShownText stands apart: it reads the texts
 * below an object without asking whether they are drawn.
 */
#include "tools/driver/finder.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/screen.h"
#include "engine/draw/text.h"
#include "engine/text/markup.h"
#include "engine/ui/press_check.h"
#include "engine/ui/selectable.h"

#include <cmath>
#include <set>
#include <unordered_set>

namespace orbrush {
namespace {

constexpr float LEAST_OPACITY = 0.05f;

bool IsDrawn(const DrawList::Item& item) {
    // The three opacities multiply: 0.5, 0.3 and 0.3 make 0.045, which counts as unseen.
    return item.state.alpha * item.graphic->color.a * item.graphic->Fade() >= LEAST_OPACITY;
}

std::string PlainText(const Text& text) {
    return Replace(text.markup ? ReadMarkup(text.text).text : text.text, "\n", " ");
}

std::string TextOf(const Graphic& graphic) {
    auto* text = dynamic_cast<const Text*>(&graphic);
    return text ? PlainText(*text) : "";
}

/// "Popup/Close" names a Close that lies anywhere below a Popup.
bool IsNamed(const Object& object, std::string_view path) {
    // The last part of the path must be the object's own name; the rest is looked for among its
    // ancestors by the same rule. For A/B/C, a C needs a B above it that has an A above it, with
    // other objects allowed between.
    const size_t slash = path.rfind('/');
    if (object.name != path.substr(slash == path.npos ? 0 : slash + 1))
        return false;
    if (slash == path.npos)
        return true;
    for (const Object* above = object.GetParent(); above; above = above->GetParent())
        if (IsNamed(*above, path.substr(0, slash)))
            return true;
    return false;
}

bool IsInPicture(const Object& object) {
    return VisiblePart(object).Size() != Vec2();
}

} // namespace

Ref<Object> FindSeen(const std::string& thing) {
    // A lone quote is taken as a name: without the size test it would be its own opening and
    // closing mark, and the length below would underflow.
    const bool isText = thing.size() > 1 && thing.front() == '"' && thing.back() == '"';
    const std::string wanted = isText ? thing.substr(1, thing.size() - 2) : thing;
    std::unordered_set<const Object*> seen; // it and all above it
    const auto& items = App().screen->Visible().Items();
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        if (!item->graphic || !IsDrawn(*item))
            continue;
        if (isText) {
            if (TextOf(*item->graphic) == wanted && IsInPicture(item->graphic->GetObject()))
                return &item->graphic->GetObject();
            continue;
        }
        // Climbing finds an object without a graphic of its own through what is drawn on it. An
        // ancestor already in seen was tried along with those above it, so the climb stops there.
        for (Object* object = &item->graphic->GetObject(); object && seen.insert(object).second;
             object = object->GetParent())
            if (IsNamed(*object, wanted) && IsInPicture(*object))
                return object;
    }
    return nullptr;
}

std::string ShownText(const Object& object) {
    std::string all;
    for (Ref<Text>& text : object.GetAllBelow<Text>())
        if (const std::string plain = PlainText(*text); !plain.empty())
            all += (all.empty() ? "" : " ") + plain;
    return all;
}

std::vector<PressPlace> FindPressPlaces() {
    std::vector<PressPlace> places;
    std::unordered_set<const Object*> told;
    for (const DrawList::Item& item : App().screen->Visible().Items()) {
        if (!item.graphic || !IsDrawn(item) || !IsInPicture(item.graphic->GetObject()))
            continue;
        // What lies over it may not be seen itself, as what takes touches beside a window.
        const Vec2 middle = MiddleOf(item.graphic->GetObject());
        Object* pressed = FindPressed(Pointers::FindTarget(middle).object.Get());
        // The touch is credited to whatever answers at the middle, which may be another object
        // than the one drawn. Something pressable without a Selectable counts; a Selectable that
        // is not interactable does not. Several graphics that lead to one button give one place,
        // the first.
        const Ref<Selectable> control = pressed ? pressed->Get<Selectable>() : nullptr;
        if (pressed && (!control || control->IsInteractable()) && told.insert(pressed).second)
            places.push_back({pressed, middle});
    }
    return places;
}

std::string DescribeScreen(bool all) {
    std::string lines;
    std::set<const Object*> told;
    for (const DrawList::Item& item : App().screen->Visible().Items()) {
        if (!item.graphic || !IsDrawn(item))
            continue;
        Object& object = item.graphic->GetObject();
        const std::string text = TextOf(*item.graphic);
        const PressCheck press = CanPress(object);
        if (!told.insert(&object).second || (!all && text.empty() && !press) || !IsInPicture(object))
            continue;
        const Vec2 middle = MiddleOf(object);
        char place[64];
        // Places are fractions of the screen and not pixels: 300 on a width of 1200 is told as
        // 0.25.
        std::snprintf(place, sizeof place, "%.2f %.2f  ", middle.x / App().ScreenSize().x,
                      middle.y / App().ScreenSize().y);
        lines += "  " + std::string(place) + object.Path() + (text.empty() ? "" : " \"" + text + "\"") +
                 (press ? " [can be pressed]" : "") + "\n";
    }
    return lines;
}

} // namespace orbrush
