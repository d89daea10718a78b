#include "game/events/live_ops/live_ops_popup_ui.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/events/live_ops/live_ops_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<HelpTier> TIER("HelpTier");
const ComponentName<CrownRushHelp> HELP("CrownRushHelp");
const ComponentName<LiveOpsPopupUI> POP_UP("LiveOpsPopupUI");

constexpr float BROADER = 100; // the player's own row

struct Words {
    rowIds title, description;
};

Words WordsOf(LiveEvent event) {
    switch (event) {
    case LiveEvent::KeyRush:
        return {rowIds::ID_EVENT_TITLE_KEYRUSH, rowIds::ID_EVETN_KEYRUSH_DES};
    case LiveEvent::SweetRush:
        return {rowIds::ID_EVENT_TITLE_SWEETRUSH, rowIds::ID_EVENT_SWEETRUSH_DES};
    case LiveEvent::BabyRescue:
        return {rowIds::ID_EVENT_TITLE_BABYRESCUE, rowIds::ID_EVENT_BABY_DES};
    case LiveEvent::CrownRush:
        return {rowIds::ID_CROWNRUSH_NAME, rowIds::ID_CROWNRUSH_INFO};
    case LiveEvent::BirdTreat:
        return {rowIds::ID_EVENT_TITLE_BIRD_TREAT, rowIds::ID_EVENT_BIRD_TREAT_DES};
    default:
        return {rowIds::ID_EVENT_CURRENT_EVENT, rowIds::ID_COMING_SOON};
    }
}

} // namespace

// --- Crowns

void HelpTier::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, HelpTier, Tier, Frame, Check);
}

void CrownRushHelp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CrownRushHelp, LevelTiers, Reference);
}

void CrownRushHelp::OnEnabled() {
    const int own = LiveOpsManager::Instance()->GetCurrentCrownLevel() - 1;
    const Vec2 size = Reference->LocalRect().Size();
    for (int i = 0; i < int(LevelTiers.size()); ++i) {
        HelpTier& tier = *LevelTiers[size_t(i)];
        tier.Frame->SetActive(i == own);
        tier.Check->SetActive(i == own);
        tier.Tier->SetSize(i == own ? size + Vec2{BROADER, 0} : size);
    }
}

// --- The event

void LiveOpsPopupUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LiveOpsPopupUI, Check, EventTitle, EventDescription, CrownrushInfo);
    m.Operation("Toggle", &LiveOpsPopupUI::Toggle);
}

std::string LiveOpsPopupUI::TitleOf(LiveEvent event) {
    return TextStrings::Get(WordsOf(event).title);
}

void LiveOpsPopupUI::Open() {
    PopUps::Show(ObjectTemplate("live_ops/EventInfo"));
}

void LiveOpsPopupUI::Refresh() {
    Check->SetActive(LiveOpsManager::IsParticipatingEvents());
    const LiveEventModel* event = LiveOpsManager::Instance()->GetCurrentLiveEvent();
    const LiveEvent type = event ? event->Type : LiveEvent::None;
    EventTitle->Set(TitleOf(type));
    EventDescription->Set(TextStrings::Get(WordsOf(type).description));
    CrownrushInfo->SetActive(type == LiveEvent::CrownRush);
}

void LiveOpsPopupUI::Toggle() {
    LiveOpsManager::Instance()->SetParticiation(!LiveOpsManager::IsParticipatingEvents());
    Refresh();
}

} // namespace orbrush
