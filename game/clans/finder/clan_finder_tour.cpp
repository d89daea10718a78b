#include "game/clans/finder/clan_finder_tour.h"

#include "game/clans/clan_manager.h"
#include "game/clans/clan_reports.h"
#include "game/clans/finder/clan_options_handler.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ClanFinderTour> TOUR("ClanFinderTour");

struct Stop {
    rowIds words;
    const char* reported;
    void (ClanOptionsHandler::*open)();
};
const Stop STOPS[] = {
    {rowIds::ID_CLAN_TUTORIAL_2, "Clan_FTUT_Join", &ClanOptionsHandler::ShowClanPickerUI},
    {rowIds::ID_CLAN_TUTORIAL_3, "Clan_FTUT_Search", &ClanOptionsHandler::ShowClanSearchUI},
    {rowIds::ID_CLAN_TUTORIAL_4, "Clan_FTUT_Create", &ClanOptionsHandler::ShowClanCreateUI},
};

} // namespace

void ClanFinderTour::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanFinderTour, pointers, CharacterObj, desText, TapToContinue);
    m.Operation("NextTutorial", &ClanFinderTour::NextTutorial);
    m.Operation("End", &ClanFinderTour::End);
}

void ClanFinderTour::Begin() {
    GetObject().SetActive(true);
    for (const Ref<TweenMe>& pointer : pointers)
        pointer->GetObject().SetActive(false);
    CharacterObj->GetObject().SetActive(false);
    step = 0;
    NextTutorial();
}

void ClanFinderTour::NextTutorial() {
    const size_t tab = step / 2;
    if (tab == std::size(STOPS))
        End();
    else if (step % 2 == 0)
        PointAt(tab);
    else
        TellOf(tab);
    ++step;
}

void ClanFinderTour::PointAt(size_t tab) {
    if (tab == 0) // the others when they are opened
        SendFtueClanEvent(STOPS[tab].reported);
    else
        CharacterObj->CloseDisable();
    TapToContinue->SetActive(false);
    pointers.at(tab)->Show();
}

void ClanFinderTour::TellOf(size_t tab) {
    if (tab > 0)
        SendFtueClanEvent(STOPS[tab].reported);
    TapToContinue->SetActive(true);
    pointers.at(tab)->CloseDisable();
    desText->Set(TextStrings::Get(STOPS[tab].words));
    CharacterObj->Show();
    (*GetObject().GetAbove<ClanOptionsHandler>().*STOPS[tab].open)();
}

void ClanFinderTour::End() {
    GetObject().SetActive(false);
    ClanManager::SetClanTutorialShown();
}

} // namespace orbrush
