#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

// Numbered from 0 in this order. Saves keep the numbers and reports the names, slips of the pen included.
#define ORBRUSH_REASON_LABELS                                                                                \
    Unknown, Testing, Purchased, SpinWheelGift, LocalGift, QuestGift, AdminGift, AchievementBoxGift,         \
        RateGift, FbGifts, SharingGift, SocialRewardDefault, SocialRewarTwitterShare, SocialRewardFbLogin,   \
        SocialRewardFbInvite, SocialRewardFbShare, DoubleUpGift, AnniversaryGift, RewardedVideo,             \
        FirebaseChurnGift, LevelRushGift, ImmediateNotificationGift, ContinueBuy, SpinWheelBuy, LifeBuy,     \
        BoostBuy, FBConnect, BossDefeated, BonusLevelBuy, BonusWorldTicket, BonusWorldChestSilver,           \
        BonusWorldChestGold, BonusBird, TutorialLeftOver, TourneyLeague, TourneyGlobal,                      \
        FriendReferal_Invite, FriendReferal_Accept, IceRush, StarterPackBuy, DeadUserGift, MapVideoRoulette, \
        SpecialItemSale, WinPopup_GiftBox, Winpopup_SpecialDeal, WinPopup_CoinRoulette, RewardedBoost,       \
        KeyRushReward, FBLogin, Winpopup_ChestOffer, NonStopLoginBonus, GoldPiggyBank,                       \
        GoldPiggyBankTutorial, PiggyBankDoubleUp, EndlessTreasure, EndlessTreasure_Paid, EndlessTreasure2,   \
        EndlessTreasure2_Paid, WinPopupMeterReward, CatchTheThiefReward, CoinBonanza, GoldenPassReward,      \
        GoldenPassReward_Paid, WagerEvent, StarDuel, GoldPinDuel, Paid_SpinWheel, Collectible,               \
        LoveTaleGifts, LoveTalePurchase, ReawardedBoost, MultiplayerRace, Daily_Login_Scratch_Card, FlipIt,  \
        FlipItContinue, CandyEvent, DiceRollReward, DiceRollTicket, PrismTide, Ad_SpinWheel, CreateClan,     \
        ClanGift, GoogleConnect, PlayGamesConnect, AppleConnect, MailConnect, FreeCoinsEvent, Ad_IapPack,    \
        Ad_ThemePack, Profile_Avatar, Profile_Frame, ClanDonation, SubscriptionFreeRewards,                  \
        LevelContinuePurchase

/// Why gems, boosters or tickets were granted or spent.
enum class ReasonLabel { ORBRUSH_REASON_LABELS };
EnumNames NamesOf(ReasonLabel);

} // namespace orbrush
