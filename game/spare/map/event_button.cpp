#include "game/spare/map/event_button.h"

#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<EventButton> EVENT_BUTTON("EventButton");
} // namespace

void EventButton::Describe(Members& members) {
    ZibButtonInteractable::Describe(members);
    members.Add("QuestButton", &EventButton::QuestButton).Required();
}

void EventButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    GetObject().SetActive(false);
    QuestButton->SetActive(true);
}

} // namespace orbrush
