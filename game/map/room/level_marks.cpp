#include "game/map/room/level_marks.h"

#include "game/map/level_select_controller.h"
#include "game/map/select_level.h"

#include <algorithm>
#include <array>

namespace orbrush {
namespace {

const ComponentName<LevelMarks> LEVEL_MARKS("LevelMarks");

struct Place {
    const char* name; // of the object that holds the mark
    Vec2 offset;      // from the middle of the disc
};
constexpr std::array<Place, 4> PLACES{
    {{"MarkAbove", {0, 62}}, {"MarkRight", {82, -8}}, {"MarkLeft", {-82, 0}}, {"MarkBelow", {0, -44}}}};
constexpr float PIN_REACH = 0.5f; // in world units: so near, the player's pin covers a mark

/// By place and order.
struct JoinedMarks {
    std::vector<LevelMark> marks;
};

/// The map itself has something there.
bool IsTaken(const SelectLevel& button, MarkPlace place) {
    if (place == MarkPlace::Right)
        return button.isRewardLevel;
    return place == MarkPlace::Below && button.StarContainer->GetObject().IsActive();
}

void RemoveMark(SelectLevel& button, const char* name) {
    if (const Ref<Object> old = button.GetObject().Find(name)) {
        old->name.clear(); // it goes at the end of the frame only
        old->SetActive(false);
        old->Destroy();
    }
}

} // namespace

void LevelMarks::Join(LevelMark mark) {
    std::vector<LevelMark>& marks = App().Service<JoinedMarks>().marks;
    const auto after =
        std::upper_bound(marks.begin(), marks.end(), mark,
                         [](const LevelMark& a, const LevelMark& b) { return a.order < b.order; });
    marks.insert(after, std::move(mark));
}

void LevelMarks::Refresh() {
    if (HasInstance())
        for (const Ref<SelectLevel>& button : App().world.FindAll<SelectLevel>())
            if (button->ID != 0)
                Instance()->Dress(button);
}

bool LevelMarks::IsOn(int level, MarkPlace place) {
    return std::ranges::any_of(App().Service<JoinedMarks>().marks, [&](const LevelMark& mark) {
        return mark.place == place && mark.isOn(level);
    });
}

void LevelMarks::OnCreated() {
    ZibSingletonScene::OnCreated();
    SelectLevel::LevelSet.Add(this, &LevelMarks::Dress);
}

void LevelMarks::Dress(Ref<SelectLevel> button) {
    const std::vector<LevelMark>& marks = App().Service<JoinedMarks>().marks;
    std::erase_if(besidePin, [&](const Ref<Object>& mark) {
        return !mark || mark->GetParent() == &button->GetObject();
    });
    std::array<bool, PLACES.size()> isTaken{};
    for (size_t i = 0; i < PLACES.size(); ++i) {
        isTaken[i] = IsTaken(*button, MarkPlace(i));
        RemoveMark(*button, PLACES[i].name);
    }
    for (const LevelMark& mark : marks) {
        const size_t place = size_t(mark.place);
        if (isTaken[place] || !mark.isOn(button->ID))
            continue;
        isTaken[place] = true;
        Object& shown = button->GetObject().AddChild(PLACES[place].name);
        shown.SetLayout({.position = PLACES[place].offset});
        App().templates.Make(mark.mark, &shown);
        if (mark.place == MarkPlace::Above)
            besidePin.push_back(&shown);
    }
}

/// Marks make way for the player's pin, and come back when it walks on.
void LevelMarks::OnLateStep() {
    const Ref<Object> pin =
        LevelSelectController::HasInstance() ? LevelSelectController::Instance()->MapIcon() : nullptr;
    for (const Ref<Object>& mark : besidePin)
        if (mark)
            mark->SetActive(!pin ||
                            (pin->Position() - mark->GetParent()->Position()).XY().Length() > PIN_REACH);
}

} // namespace orbrush
