#include "game/screens/pre_level_popup.h"

#include "game/map/level_select_controller.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<PreLevelPopUp> PRE_LEVEL_POP_UP("PreLevelPopUp");
struct Notices {
    Signal<> onPlay;
};
} // namespace

void PreLevelPopUp::Describe(Members& members) {
    Component::Describe(members);
    members.Add("tween", &PreLevelPopUp::tween);
    members.Add("levelTxt", &PreLevelPopUp::levelTxt);
    members.Add("highestStars", &PreLevelPopUp::highestStars);
    members.Operation("ClosePlayDialog", &PreLevelPopUp::ClosePlayDialog);
}

Signal<>& PreLevelPopUp::onPlay() {
    return App().Service<Notices>().onPlay;
}

void PreLevelPopUp::Show() {
    levelTxt->Set(TextStrings::Get(rowIds::ID_LEVEL) + " " + std::to_string(LevelSelectController::QueuedLevel()));
    for (size_t i = 0; i < highestStars.size(); ++i)
        highestStars[i]->SetActive(int(i) < LevelSelectController::QueuedStar());
    tween->Show();
}

void PreLevelPopUp::ClosePlayDialog() {
    tween->Close();
}

void PreLevelPopUp::Clean() {
    GetObject().SetActive(false);
}

} // namespace orbrush
