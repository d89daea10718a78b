#include "game/ui/story/comic_strips_manager.h"

#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/services/constants.h"
#include "game/ui/popup/zib_loading.h"

namespace orbrush {
namespace {

const ComponentName<ComicStripsManager> COMIC_STRIPS_MANAGER("ComicStripsManager");

constexpr float TIME_TO_LOOK = 10;

} // namespace

void ComicStripsManager::Describe(Members& m) {
    Component::Describe(m);
    m.Add("leanTweenType", &ComicStripsManager::leanTweenType);
    ORBRUSH_REQUIRED(m, ComicStripsManager, comicSprites, finalPos, versusBG, goodGuys, badGuys, actionImage,
                     rotatingBG, skipButton, goToMenuButton);
    m.Operation("BtnSkipDelay", &ComicStripsManager::ShowNextFrame);
    m.Operation("KillScene", &ComicStripsManager::KillScene);
}

void ComicStripsManager::OnStarted() {
    LeanMoveComicStrip();
}

void ComicStripsManager::LeanMoveComicStrip() {
    Tween(*comicSprites.at(currentFrame))
        .Move(finalPos.at(currentFrame)->Position(), 1)
        .SetDelay(currentFrame == 0 ? 1 : 0)
        .SetEase(leanTweenType)
        .OnStart([this] { skipButton->SetActive(true); })
        .OnComplete([this, panel = currentFrame] {
            if (panel == currentFrame)
                waitator = StartRoutine(DelayCall());
        });
}

Routine ComicStripsManager::DelayCall() {
    co_await Seconds(TIME_TO_LOOK);
    ShowNextFrame();
}

void ComicStripsManager::ShowNextFrame() {
    waitator.Stop();
    if (currentFrame + 1 < comicSprites.size()) {
        ++currentFrame;
        LeanMoveComicStrip();
    } else if (!versusBG->IsActive()) {
        skipButton->SetActive(false);
        StartRoutine(Show());
    }
}

Routine ComicStripsManager::Show() {
    for (const Ref<Object>& each : {versusBG, rotatingBG, goodGuys, badGuys, actionImage})
        each->SetActive(true);
    co_await Seconds(1.5);
    skipButton->SetActive(false);
    goToMenuButton->SetActive(true);
}

void ComicStripsManager::KillScene() {
    ZibLoading::GoTo(Constants::Levels::MenuScene());
}

} // namespace orbrush
