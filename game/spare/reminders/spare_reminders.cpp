#include "game/spare/reminders/spare_reminders.h"

#include "engine/base/bytes.h"
#include "engine/store/preference_store.h"
#include "game/core/string_lib.h"
#include "game/text/row_ids.h"
#include "game/ui/text/communicator.h"
#include "game/ui/text/text_strings.h"

#include <cstdlib>

namespace orbrush {
namespace {

constexpr const char* PP_KEY_NEXT_ID = "PP_KEY_NEXT_ID";
constexpr const char* DATA_SPLITTER = "|||";

std::string TextOf(rowIds row) {
    return TextStrings::GetFmt(row, Communicator::GAME_NAME);
}

/// What stands before the next splitter; the rest remains.
std::string TakePart(std::string& text) {
    const size_t end = text.find(DATA_SPLITTER);
    const std::string part = text.substr(0, end);
    text = end == text.npos ? "" : text.substr(end + std::char_traits<char>::length(DATA_SPLITTER));
    return part;
}

} // namespace

std::vector<std::string> SpareReminders::GetMissYouNotificationSmallText() {
    return {TextOf(rowIds::ID_NOTI_MSG_1), TextOf(rowIds::ID_NOTI_MSG_2), TextOf(rowIds::ID_NOTI_MSG_3)};
}

std::vector<std::string> SpareReminders::GetNewMissYouNotificationText() {
    return {TextOf(rowIds::ID_NOTI_MSG_11), TextOf(rowIds::ID_NOTI_MSG_12) + " 🍗 🍜",
            TextOf(rowIds::ID_NOTI_MSG_13), TextOf(rowIds::ID_NOTI_MSG_14) + " 💃",
            TextOf(rowIds::ID_NOTI_MSG_15) + " ☹️"};
}

std::vector<std::string> SpareReminders::GetNewMissYouNotificationTitle() {
    const auto title = [](rowIds row) { return TextStrings::Get(row); };
    return {title(rowIds::ID_NOTI_TITLE_11), title(rowIds::ID_NOTI_TITLE_12),
            title(rowIds::ID_NOTI_TITLE_13) + " 🤟", title(rowIds::ID_NOTI_TITLE_14),
            title(rowIds::ID_NOTI_TITLE_15) + " 💞"};
}

int SpareReminders::GetNextId() {
    const int id = App().plainStore->GetInt(PP_KEY_NEXT_ID, 1);
    App().plainStore->SetInt(PP_KEY_NEXT_ID, id + 1);
    return id;
}

std::string SpareReminders::SerializedString(const ZibLocalNotificationTemplate& of) {
    return ToBase64(std::to_string(of.id) + DATA_SPLITTER + of.title + DATA_SPLITTER + of.message +
                    DATA_SPLITTER + std::to_string(of.fireDate.ticks) + DATA_SPLITTER +
                    TrueOrFalse(of.pictureAdded));
}

ZibLocalNotificationTemplate SpareReminders::FromText(const std::string& text) {
    std::string rest = text;
    ZibLocalNotificationTemplate read;
    read.id = std::atoi(TakePart(rest).c_str());
    read.title = TakePart(rest);
    read.message = TakePart(rest);
    read.fireDate.ticks = std::atoll(TakePart(rest).c_str());
    read.pictureAdded = TakePart(rest) == "True";
    return read;
}

} // namespace orbrush
