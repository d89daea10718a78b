#include "game/ads/ad_switches.h"

namespace orbrush {

const RemoteSwitch ENABLE_ANY_ADS("enable_any_ads", true);
const RemoteAdSwitch ENABLE_INTERSTITIAL_ADS("enable_interstitial_ads", true);
const RemoteAdSwitch ENABLE_REWARD_VIDEO_ADS("enable_reward_video_ads", true);
const RemoteAdSwitch ENABLE_GAME_BANNER_ADS("enable_game_banner_ads", false);

} // namespace orbrush
