#include "game/clans/finder/clan_list.h"

#include "engine/object/object.h"
#include "game/clans/clan_manager.h"
#include "game/clans/finder/clan_join_row_ui.h"
#include "game/ui/popup/tween_me.h"

namespace orbrush {
namespace {
const ComponentName<ClanList> CLAN_LIST("ClanList");
constexpr float BETWEEN_ROWS = 0.03f; // seconds from one's coming to the next
} // namespace

void ClanList::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanList, itemRef, wait, lost);
    m.Add("nothing", &ClanList::nothing);
}

void ClanList::OnCreated() {
    ClanManager::OnClanResponse.Add(this, &ClanList::OnClanResponse);
}

ClanList::TakeClans ClanList::Wait() {
    DeletePreviousResult();
    wait->SetActive(true);
    return [self = Ref<ClanList>(this)](const std::vector<ClanInfo>& clans) {
        if (self && self->IsWaiting())
            self->AddClansToScroll(clans);
    };
}

bool ClanList::IsWaiting() const {
    return wait->IsActive();
}

void ClanList::AddClansToScroll(const std::vector<ClanInfo>& clans) {
    DeletePreviousResult();
    if (clans.empty())
        (nothing && !isLost ? nothing : lost)->SetActive(true);
    for (const ClanInfo& clan : clans) {
        const Ref<Object> row = itemRef->GetObject().Copy(itemRef->GetObject().GetParent());
        row->Get<TweenMe>()->showDelay = BETWEEN_ROWS * float(rows.size());
        row->Get<ClanJoinRowUI>()->SetData(clan);
        row->SetActive(true);
        rows.push_back(row);
    }
}

void ClanList::DeletePreviousResult() {
    for (const Ref<Object>& row : rows)
        row->Destroy();
    rows.clear();
    for (const Ref<Object>& notice : {wait, lost, nothing})
        if (notice)
            notice->SetActive(false);
}

} // namespace orbrush
