#include "game/gifts/admin_gift_checker.h"

#include "engine/store/obscured_store.h"
#include "game/core/device/identifiers.h"
#include "game/core/log.h"
#include "game/core/random.h"
#include "game/core/store/in_memory_map.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/gift_kind.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/sprite_loader.h"
#include "game/map/show_ad_popup.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/config/config_downloader.h"
#include "game/services/config/fire_config.h"
#include "game/services/config/fire_config_manager.h"
#include "game/services/push/push_notification.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_facts.h"
#include "game/services/reports/report_names.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr double HOURS_OF_SILENCE = 1; // after the player has closed a gift

/// What the player is called by an account, or nothing.
std::string Identity(const char* name) {
    const auto& identities = ReportFacts::All().identities;
    const auto known = identities.find(name);
    return known == identities.end() ? "" : known->second();
}

Ref<Object> Show(const ZibDialogUI::Content& content) {
    const Ref<ZibDialogUI> dialog = ZibDialog::Instance()->Show(content);
    return dialog ? &dialog->GetObject() : nullptr;
}

} // namespace

void AdminGiftChecker::Init() {
    ConfigDownloader::ConfigUpdated.Add(this, &AdminGiftChecker::Check);
    ZibFireConfigManager::ConfigUpdated.Add(this, &AdminGiftChecker::Check);
    ZibFirePushNotification::AdminGiftReceived.Add(this, &AdminGiftChecker::ReceivedPushAdminGift);
    ShowAdPopup::Ask(MapStep::AdminGift, [] {
        const Ref<AdminGiftChecker> checker = Instance();
        return checker->AwardGiftIfAny() ? ShowAdPopup::UntilClosed(checker->dialog) : ShowAdPopup::NOTHING;
    });
    giftUsed = ZibJsonConvert::DeserializeObscuredPrefs<std::vector<std::string>>(PP_GIFT_ID_USED);
    Check();
}

void AdminGiftChecker::RefreshPause() {
    if (!LocalAnalytics::Instance()->IsContinuedSession())
        Check();
}

void AdminGiftChecker::ReceivedPushAdminGift(const std::string&) {
    Check();
}

// --- Which gift is due

void AdminGiftChecker::Check() {
    const bool isPersonal = DueGift().has_value();
    if (isPersonal)
        ZibLog::Warn("I have a personal gift from admin");
    MyGiftAvailable = isPersonal || IsFirebaseChurnGiftAvailable();
    Checked();
}

std::optional<AdminGift> AdminGiftChecker::DueGift() const {
    const std::vector<AdminGift>& gifts = ConfigDownloader::Instance()->config().toAward;
    const auto due = std::ranges::find_if(
        gifts, [this](const AdminGift& gift) { return IsItMine(gift) && IsValidGift(gift); });
    return due == gifts.end() ? std::nullopt : std::optional(*due);
}

bool AdminGiftChecker::IsItMine(const AdminGift& gift) {
    namespace Names = Constants::Firebase::UserProperties;
    const auto is = [](const std::string& addressee, const std::string& me) {
        return !addressee.empty() && addressee == me;
    };
    return is(gift.DeviceId, ZibIdentifiers::Instance()->DeviceId()) ||
           is(gift.AdvertiserId, ZibIdentifiers::Instance()->ZibAdvertiserId()) ||
           is(gift.PlayerId, Identity(Names::GAME_SERVICE_ID)) ||
           is(gift.ZibasId, Identity(Names::ZIBAS_ID)) || is(gift.FireAuthId, Identity(Names::FIRE_AUTH_ID));
}

bool AdminGiftChecker::IsValidGift(const AdminGift& gift) const {
    const bool isUsed = std::ranges::find(giftUsed, gift.Id) != giftUsed.end();
    const DateTime expiry = gift.ExpiryUtc.kind == DateKind::Local ? gift.ExpiryUtc.ToUtc() : gift.ExpiryUtc;
    const bool isExpired = expiry < App().DeviceTime();
    if (isUsed || isExpired)
        ZibLog::Warn((isUsed ? "Already used this gift: " : "Gift is expired: ") + gift.Id);
    return !isUsed && !isExpired;
}

bool AdminGiftChecker::IsFirebaseChurnGiftAvailable() {
    return ZibFireConfig::PREDICTED_CHURN &&
           ZibFireConfig::WILL_CHURN_STRATEGY.Has(ZibFireConfig::WillChurnStrategy::GiveGift) &&
           ZibEventManager::Instance()->IsReady(EVENT_GIVE_CHURN_GIFT, true) &&
           !App().obscuredStore->GetBool(PP_FIREBASE_CHURN_GIVEN);
}

void AdminGiftChecker::ResetChurnGiftEvent() {
    ZibEventManager::Instance()->ResetRegisterEventHours(EVENT_GIVE_CHURN_GIFT, EVENT_GIVE_CHURN_GIFT_HOURS);
}

// --- It is shown

bool AdminGiftChecker::AwardGiftIfAny() {
    if (!MyGiftAvailable || InMemoryMap::Instance()->Get<DateTime>(PP_KEY) >= ZibUnbiasedTime::UtcNow())
        return false;
    if (const std::optional<AdminGift> gift = DueGift())
        AwardAdminGift(*gift);
    else if (IsFirebaseChurnGiftAvailable())
        AwardFirebaseGift();
    else
        return false;
    return true;
}

void AdminGiftChecker::AwardAdminGift(const AdminGift& gift) {
    if (gift.Message.empty())
        return;
    const auto askLater = [] {
        InMemoryMap::Instance()->Set(PP_KEY,
                                     ZibUnbiasedTime::UtcNow() + TimeSpan::FromHours(HOURS_OF_SILENCE));
    };
    dialog = Show({.text = gift.Message,
                   .title = gift.Title,
                   .buttonsText = {{TextStrings::Get(rowIds::ID_OK), [this, gift] { TakeAdminGift(gift); }}},
                   .showClose = true,
                   .icon = SpriteLoader::Instance()->others.adminGift,
                   .otherwise = askLater});
}

void AdminGiftChecker::AwardFirebaseGift() {
    AdminGift gift;
    gift.Id = "FirebaseChurnGift." + ZibIdentifiers::Instance()->ZibAdvertiserId();
    gift.Title = TextStrings::Get(rowIds::ID_CHURN_GIFT_TITLE);
    gift.Message = TextStrings::Get(rowIds::ID_CHURN_GIFT_MESSAGE);
    gift.AwardCoins = ZibRandom::pickRandom(AppConfig::GoldWillChurn.Get());
    dialog = Show(
        {.text = gift.Message,
         .title = gift.Title,
         .buttonsText = {{TextStrings::Get(rowIds::ID_COLLECT), [this, gift] { TakeFirebaseGift(gift); }}},
         .icon = SpriteLoader::Instance()->others.adminGift});
}

// --- It is taken: what is given and that it was given reach the store in one step

void AdminGiftChecker::TakeAdminGift(const AdminGift& gift) {
    App().obscuredStore->Together([&] {
        giftUsed.push_back(gift.Id);
        ZibJsonConvert::SerializeObscuredPrefs(PP_GIFT_ID_USED, giftUsed);
        AddGiftRewards(gift, ReasonLabel::AdminGift);
    });
    Check();
}

void AdminGiftChecker::TakeFirebaseGift(const AdminGift& gift) {
    App().obscuredStore->Together([&] {
        App().obscuredStore->SetBool(PP_FIREBASE_CHURN_GIVEN, true);
        AddGiftRewards(gift, ReasonLabel::FirebaseChurnGift);
    });
    ResetChurnGiftEvent();
    Check();
}

void AdminGiftChecker::AddGiftRewards(const AdminGift& gift, ReasonLabel reasonLabel) {
    if (gift.UnlockTillLevel > 0)
        LevelPlayerPrefs::SetUnlock(gift.UnlockTillLevel);
    std::vector<GiftReward> rewards;
    for (const auto& [type, amount] : {std::pair(GiftType::GEMS, gift.AwardCoins),
                                       {GiftType::BOMB, gift.AwardBombs},
                                       {GiftType::COLORFUL, gift.AwardColorful},
                                       {GiftType::FIREBALL, gift.AwardFireball},
                                       {GiftType::SNAKE, gift.AwardSnake},
                                       {GiftType::ARROW, gift.AwardArrow},
                                       {GiftType::INFINITE_LIFE, gift.InfiniteLifeMinutes}})
        if (amount > 0)
            rewards.emplace_back(type, amount, reasonLabel);
    rewards = GiftKind::OnlyKnown(std::move(rewards));
    if (!rewards.empty())
        GiftManager::Instance()->GiveGifts(rewards);
}

} // namespace orbrush
