#include "game/ui/text/communicator.h"

#include "game/core/extensions.h"
#include "game/core/library_setting.h"
#include "game/core/net/addresses.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr rowIds COME_BACK[] = {rowIds::ID_NOTI_MSG_1, rowIds::ID_NOTI_MSG_2, rowIds::ID_NOTI_MSG_3,
                                rowIds::ID_NOTI_MSG_4, rowIds::ID_NOTI_MSG_5, rowIds::ID_NOTI_MSG_6,
                                rowIds::ID_NOTI_MSG_7, rowIds::ID_NOTI_MSG_8, rowIds::ID_NOTI_MSG_9,
                                rowIds::ID_NOTI_MSG_10};

std::vector<std::string> ComeBackTexts(size_t count) {
    std::vector<std::string> texts;
    for (size_t i = 0; i < count; ++i)
        texts.push_back(TextStrings::GetFmt(COME_BACK[i], Communicator::GAME_NAME));
    return texts;
}

} // namespace

std::string Communicator::STORE_PAGE() {
    const Addresses& addresses = Addresses::Get();
    return ZibLibSetting::IsAmazon() ? addresses.storePageAmazon : addresses.storePage;
}

std::vector<std::string> Communicator::GetMissYouNotificationText() {
    std::vector<std::string> texts = ComeBackTexts(std::size(COME_BACK));
    ZibExtensions::Shuffle(texts);
    return texts;
}

std::vector<std::string> Communicator::GetMissYouNotificationSmallText() {
    return ComeBackTexts(3);
}

} // namespace orbrush
