#include "game/clans/info/parting_pop_ups.h"

#include "engine/draw/canvas.h"
#include "engine/object/object.h"
#include "game/clans/clan_manager.h"
#include "game/clans/while_open.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<LeaveClanPopUp> LEAVE_CLAN("LeaveClanPopUp");
} // namespace

// --- What both share

void PartingPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PartingPopUp, buttons, wait);
    m.Operation("Close", &PartingPopUp::Close);
}

void PartingPopUp::Close() {
    if (buttons->interactable)
        ClosePopUp();
}

void PartingPopUp::ClosePopUp() {
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

void PartingPopUp::AllowTouch(bool on) {
    buttons->interactable = on;
    wait->SetActive(!on);
}

void PartingPopUp::EnableTouch() {
    AllowTouch(true);
    ZibToast::Instance()->ShowAtOnce(TextStrings::Get(rowIds::ID_INTERNAL_ERROR));
}

// --- Leave

void LeaveClanPopUp::Describe(Members& m) {
    PartingPopUp::Describe(m);
    m.Add("clanDeleteTextObject", &LeaveClanPopUp::clanDeleteTextObject).Required();
    m.Operation("LeaveClan", &LeaveClanPopUp::LeaveClan);
}

void LeaveClanPopUp::Show(int totalPlayersInClan) {
    clanDeleteTextObject->SetActive(totalPlayersInClan == 1);
}

void LeaveClanPopUp::LeaveClan() {
    DisableTouch();
    ClanManager::Instance()->SendRequestToLeaveClan(WhileOpen(this, &LeaveClanPopUp::ClosePopUp),
                                                    WhileOpen(this, &LeaveClanPopUp::EnableTouch));
}

} // namespace orbrush
