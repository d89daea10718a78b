#pragma once

#include "engine/object/object.h"
#include "engine/sound/sound_voice.h"
#include "platform/ads/ad_service.h"

#include <memory>

namespace orbrush {

class Camera;
class Image;
class Text;

/// An advertisement over the whole game. A video counts down and was watched when it comes to its end; who
/// leaves it earlier gets no reward. One that promises none, and the others, can be left after a moment.
class AdScreen final : public Component {
public:
    static constexpr float SECONDS_BEFORE_SKIP = 3; // without a reward

    // --- Set in the template
    Ref<Camera> eye;         // sees the whole picture, of which the game may show less
    Ref<Object> design;      // where what is advertised comes
    Ref<Object> closeButton; // leaves it, without a reward while a video runs
    Ref<Object> countdown;
    Ref<Image> ring;           // what is left
    Ref<Text> seconds;         // of it
    Ref<Object> rewardWaits;   // below a video that runs,
    Ref<Object> rewardIsThere; // and when it was seen
    Ref<Object> goOn;          // below the others

    /// False when there is nothing to show it with.
    static bool Open(const std::shared_ptr<FullScreenAd>& ad);

    void Close();

    AdScreen();
    void OnStep() override;
    void OnLateStep() override;
    static void Describe(Members& members);

private:
    void Begin(const std::shared_ptr<FullScreenAd>& newAd);
    void ShowTimeLeft();
    void End();
    void FollowLink(); // a tap on what is advertised
    bool IsVideo() const { return ad->kind == FullScreenAd::Kind::Video; }
    bool HasReward() const { return IsVideo() && ad->isForReward; }

    SoundVoice music;
    std::shared_ptr<FullScreenAd> ad;
    float length = 0, passed = 0; // seconds that it was seen
    float rewardSeconds = 0;
    bool isOver = false, wasClicked = false;
};

} // namespace orbrush
