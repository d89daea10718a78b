#pragma once

#include "game/economy/gifts/gift_reward.h"

#include <string>
#include <vector>

namespace orbrush {

/// More of GameSceneController: what stands around the board of the level that is open.
struct LevelPanels {
    static void SetHudCanvasLayer(const std::string& sortingLayerName, int sortingOrder);
    static void EnableBirdCounter(bool enable);
    static void EnableScoreBoard(bool enable);
    static void GiveGifts(const std::vector<GiftReward>& gifts);
};

} // namespace orbrush
