#pragma once

#include "engine/object/component.h"

namespace orbrush {

class Image;
class ZibText;

/// The clan's help in a level that goes badly: offered at the first try at the newest level, when few shots
/// are left. An offer that wasn't taken comes again in the next levels, from their start.
class ClanRewardGameSceneManager final : public Component {
public:
    static constexpr int DoubleDigitBubbles = 10;

    Ref<Object> clanRewardIcon;
    Ref<Image> myClanImage;

    static void JoinLevels();
    void onClickClanReward();

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    bool CanShowClanReward() const;
    bool haveUsedHelp = false; // settled for this level
};

/// How many helps the player has, beside their picture.
class ClanGift final : public Component {
public:
    Ref<ZibText> giftCnt;
    Ref<Object> plusBubbles; // seen as soon as there are clans

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void Count();
};

} // namespace orbrush
