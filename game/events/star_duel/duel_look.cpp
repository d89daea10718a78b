#include "game/events/star_duel/duel_look.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {

const ComponentName<DuelLook> LOOK("DuelLook");

void Dress(const std::vector<Ref<Image>>& side, const std::string& colour) {
    constexpr const char* PARTS[] = {"body_", "hands_", "rope_", "name_"};
    for (size_t part = 0; part < side.size(); ++part)
        side[part]->sprite = App().pictures->Find("events/duel/" + std::string(PARTS[part]) + colour);
}

} // namespace

void DuelLook::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, DuelLook, mine, theirs);
    m.Add("signs", &DuelLook::signs);
    ORBRUSH_REQUIRED(m, DuelLook, ground, grounds);
}

void DuelLook::Show(StarDuel::EventType kind) {
    const bool isAboutPins = kind == StarDuel::EventType::GoldPinDuel;
    Dress(mine, isAboutPins ? "teal" : "blue");
    Dress(theirs, isAboutPins ? "orange" : "red");
    ground->sprite = App().pictures->Find(grounds + (isAboutPins ? "_pins" : "_stars"));
    for (const Ref<Image>& sign : signs)
        sign->sprite = SignOf(kind);
}

Picture DuelLook::SignOf(StarDuel::EventType kind) {
    return App().pictures->Find(kind == StarDuel::EventType::GoldPinDuel ? "stakes/gold_pin" : "icons/star");
}

} // namespace orbrush
