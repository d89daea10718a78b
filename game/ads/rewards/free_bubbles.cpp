#include "game/ads/rewards/free_bubbles.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/ads/video_rules.h"
#include "game/board/level_play.h"
#include "game/core/random.h"
#include "game/level/extra_shots.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/level_seats.h"
#include "game/level/level_news.h"
#include "game/level/level_play_monitor.h"
#include "game/progress/map_messages.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/analytics.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<FreeBubbles> FREE_BUBBLES("FreeBubbles");
constexpr const char* REPORTED_AS = "VideoIconInGame";
} // namespace

void FreeBubbles::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FreeBubbles, videoIcon, freeBubblePopUp, videoRewardText, videoRewardTextInPopUp);
    m.Operation("VideoIconClicked", &FreeBubbles::VideoIconClicked);
    m.Operation("ShowAdAndGiveBubbles", &FreeBubbles::ShowAdAndGiveBubbles);
    m.Operation("ClosePopUp", &FreeBubbles::ClosePopUp);
}

void FreeBubbles::JoinLevels() {
    LevelNews::Begins.Add(&FreeBubbles::Offer);
}

void FreeBubbles::Offer(LevelPlay&) {
    App().templates.Make("ads/FreeBubbles");
}

void FreeBubbles::OnStarted() {
    LevelSeats::Instance()->Seat(*videoIcon);
    balls = ZibRandom::getRandomWeightageBool(75) ? 5 : 3;
    for (const Ref<ZibText>& text : {videoRewardText, videoRewardTextInPopUp})
        text->Set("+" + std::to_string(balls));
}

void FreeBubbles::OnStep() {
    if (wasTaken || !GameplayController::HasInstance())
        return;
    if (!Level().IsGameActive() || MapMessages::UsingLevelUp()) // then shots are endless
        videoIcon->SetActive(false);
    else if (!videoIcon->IsActive() && IsTime())
        videoIcon->SetActive(true);
}

bool FreeBubbles::IsTime() const {
    const LevelPlay& play = Level().Play();
    return play.Get().remainBubbleShoot < VIDEO_ICON_ROW_REQUIRE &&
           play.board.GetNumberOfRemainingRows() < VIDEO_ICON_ROW_REQUIRE &&
           VideoRules::CanOffer(VideoRules::FOR_EXTRAS);
}

void FreeBubbles::VideoIconClicked() {
    Level().LockTouch(TouchLock::Offer);
    freeBubblePopUp->Show();
    ZibFirebaseAnalytics::SetContinueBallsViewHit(REPORTED_AS);
}

void FreeBubbles::ClosePopUp() {
    freeBubblePopUp->Close();
    Level().UnlockTouch(TouchLock::Offer);
}

void FreeBubbles::ShowAdAndGiveBubbles() {
    wasTaken = true;
    videoIcon->SetActive(false);
    ClosePopUp();
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    ZibFirebaseAnalytics::SetContinueBallsClickHit(REPORTED_AS);
    ExtraShots::Watch({"Continue"}, balls, [balls = balls] {
        ZibFirebaseAnalytics::SetContinueBallsCompletedHit(REPORTED_AS);
        LevelPlayMonitor::Instance()->ContinuedByVideo(balls);
    });
}

} // namespace orbrush
