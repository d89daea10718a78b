#include "game/clans/finder/clan_search_ui.h"

#include "engine/ui/input_field.h"
#include "game/clans/clan_manager.h"
#include "game/clans/finder/clan_list.h"

namespace orbrush {
namespace {
const ComponentName<ClanSearchUI> CLAN_SEARCH("ClanSearchUI");
} // namespace

void ClanSearchUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanSearchUI, InputField, list, hint);
    m.Operation("OnSearchClick", &ClanSearchUI::OnSearchClick);
}

void ClanSearchUI::OnSearchClick() {
    const std::string& keyword = InputField->Text();
    if (list->IsWaiting() || keyword.find_first_not_of(' ') == std::string::npos)
        return;
    hint->SetActive(false);
    ClanManager::Instance()->SendRequestToSearchClans(keyword, list->Wait());
}

void ClanSearchUI::DeletePreviousResult() {
    list->DeletePreviousResult();
    hint->SetActive(true);
}

} // namespace orbrush
