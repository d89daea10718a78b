#include "game/themes/characters_ui.h"

#include "engine/app/application.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/core/log.h"
#include "game/core/random.h"
#include "game/ui/popup/tween_me.h"

namespace orbrush {
namespace {

const ComponentName<CharactersUI> CHARACTERS_UI("CharactersUI");

// Each figure does what it knows.
const std::vector<std::string> MOVES = {"Idle_02",    "Happy rescued",   "Continue",
                                        "FlyingDown", "Happy-BubbleHit", "Happy"};
const std::vector<std::string> CHEERS = {"Win", "Happy rescued", "Happy"};

} // namespace

void CharactersUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CharactersUI, figure, entrance, stranger);
    m.Add("lockedLook", &CharactersUI::lockedLook);
    m.Operation("Cheer", &CharactersUI::Cheer);
}

void CharactersUI::CloseAll() {
    entrance->GetObject().SetActive(false);
    stranger->SetActive(false);
}

void CharactersUI::ShowStranger() {
    CloseAll();
    stranger->SetActive(true);
}

void CharactersUI::Show(const ThemeItem& item, bool showTweenEffect) {
    CloseAll();
    const std::string name = FigureOf(item);
    if (name.empty())
        return ZibLog::Error("No char found: " + ValueOf(item));
    figure->SetFigure(name);
    figure->material = IsOpen(item) ? nullptr : lockedLook;
    entrance->GetObject().SetActive(true);
    figure->Play("Idle", true);
    untilNextMove = App().random.Range(3.0f, 10.0f);
    if (showTweenEffect)
        entrance->Show();
}

void CharactersUI::PlayOneOf(const std::vector<std::string>& animations) {
    std::vector<std::string> known;
    std::ranges::copy_if(animations, std::back_inserter(known),
                         [this](const std::string& name) { return figure->HasAnimation(name); });
    if (known.empty())
        return;
    figure->Play(ZibRandom::pickRandom(known));
    figure->PlayNext("Idle", true);
}

void CharactersUI::Cheer() {
    PlayOneOf(CHEERS);
}

void CharactersUI::OnStep() {
    untilNextMove -= App().clock.RealStep();
    if (untilNextMove > 0 || !figure->GetObject().IsActiveInTree())
        return;
    untilNextMove = App().random.Range(3.0f, 10.0f);
    PlayOneOf(MOVES);
}

} // namespace orbrush
