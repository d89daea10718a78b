#include "game/tournament/tourney_card.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/economy/unlock_manager.h"
#include "game/map/pages/map_page.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<TourneyCard> TOURNEY_CARD("TourneyCard");

void TourneyCard::Describe(Members& m) {
    Component::Describe(m);
    m.Add("words", &TourneyCard::words).Required();
    m.Add("lock", &TourneyCard::lock).Required();
}

void TourneyCard::JoinMap() {
    MapPage::Join(MapScreen::TOURNEY, {"tournament/TourneyCard"});
}

void TourneyCard::OnEnabled() {
    const bool isReached = UnlockManager::IsTourneyUnlocked();
    lock->SetActive(!isReached);
    words->Set(isReached
                   ? TextStrings::Get(rowIds::ID_COMING_SOON)
                   : TextStrings::GetFmt(rowIds::ID_UNLOCK_AT_LEVEL, UnlockManager::TOURNEY_UNLOCK_LEVEL));
}

} // namespace orbrush
