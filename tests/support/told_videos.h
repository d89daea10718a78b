#pragma once

#include "engine/object/component.h"
#include "game/services/adv_manager.h"

namespace orbrush {

/// Videos that end at once, as told:
///
///     ToldVideos& videos = ToldVideos::Begin();
///     videos.isKilled = true;
class ToldVideos final : public Component, public IAdvManager {
public:
    bool pays = true;
    bool isKilled = false; // the player never comes back from one

    static ToldVideos& Begin() {
        ToldVideos& videos = App().world.ActiveScene().Add("Videos").Add<ToldVideos>();
        AdvManager::Join(Ref<IAdvManager>(&videos));
        return videos;
    }

    bool HasRewardedVideo() override { return true; }
    void ShowRewardedVideo(const AdPlacement&, Action reward, Action fail, Action keep, Question) override {
        if (pays && keep)
            keep();
        if (const Action& end = pays ? reward : fail; end && !isKilled)
            end();
    }
    VideoObstacle WhyNoVideo() const override { return VideoObstacle::Loading; }
    void AskForConsent() override {}
    bool IsAdRequestInProgress() const override { return false; }
    bool CanShowAds() const override { return false; }
    bool ShowAd(AdLocation, float) override { return false; }
};

} // namespace orbrush
