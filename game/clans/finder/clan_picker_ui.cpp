#include "game/clans/finder/clan_picker_ui.h"

#include "game/clans/clan_manager.h"
#include "game/clans/finder/clan_list.h"

namespace orbrush {
namespace {
const ComponentName<ClanPickerUI> CLAN_PICKER("ClanPickerUI");
} // namespace

void ClanPickerUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("list", &ClanPickerUI::list).Required();
    m.Operation("FetchClans", &ClanPickerUI::FetchClans);
}

void ClanPickerUI::FetchClans() {
    if (list->IsEmpty() && !list->IsWaiting())
        ClanManager::Instance()->SendRequestToFetchClans(list->Wait());
}

} // namespace orbrush
