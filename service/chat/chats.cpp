#include "service/chat/chats.h"

#include "service/chat/writing.h"
#include "service/wire/public_text.h"

#include <algorithm>

namespace orbrush::service {
namespace {

constexpr int64_t TICKS = TimeSpan::TICKS_PER_SECOND / 1000; // of a millisecond

Member Caller(const Call& call) {
    const Member caller = Member::Find(call, call.account);
    if (!caller.IsIn(call.Text("ClanId")))
        throw Refusal(Why::NotAllowed, "not in that clan");
    return caller;
}

/// What the caller has read. A date ahead of the clan's own is that of a device whose clock runs ahead.
int64_t ReadUntil(const Call& call, const std::string& clan) {
    DateTime date;
    std::string problem;
    if (!ParseText(date, call.Text("FromDateUpdated"), problem))
        return 0;
    return std::min((date.ticks - DateTime::UNIX_EPOCH) / TICKS, Message::NewestDate(call, clan));
}

std::string NextDate(const Call& call, const std::string& clan) {
    return FormatText({DateTime::UNIX_EPOCH + Message::NewestDate(call, clan) * TICKS, DateKind::Utc});
}

/// A reply that was lost makes a player write the same again, and his game tells that it doesn't know it.
std::optional<Message> WrittenBefore(const Call& call, const std::vector<Message>& unread,
                                     const std::string& sent) {
    constexpr int64_t A_WHILE = 600;
    const std::string text = PublicText(sent, Message::LONGEST_TEXT);
    const auto found = std::ranges::find_if(unread, [&](const Message& message) {
        return message.type == Message::TEXT && message.player == call.account &&
               message.data.at("Message") == text && message.date > (call.Now() - A_WHILE) * 1000;
    });
    return found == unread.end() ? std::nullopt : std::optional(*found);
}

Reply Help(const Call& call, const Member& caller) {
    const std::string request =
        Call::Read(call.Record("GiftDonationData"), "GiftRequestChatId", std::string());
    const Message helped = Help(call, caller, request);
    return {{"Chat",
             {{"ClanId", caller.clan},
              {"Type", "GiftDonation"},
              {"PlayerId", caller.id},
              {"GiftDonationData", {{"GiftRequestChatId", request}, {"Count", 1}}}}},
            {"ChatList", Describe(call, {helped})},
            {"NextFromDateUpdated", NextDate(call, caller.clan)}};
}

} // namespace

Reply GetClanChats(const Call& call) {
    const Member caller = Caller(call);
    return {{"ChatList", Describe(call, Message::After(call, caller.clan, ReadUntil(call, caller.clan)))},
            {"NextFromDateUpdated", NextDate(call, caller.clan)}};
}

Reply CreateClanChat(const Call& call) {
    constexpr size_t LINES_A_MINUTE = 10;
    const Member caller = Caller(call);
    const std::string type = call.Text("Type");
    if (type == "GiftDonation")
        return Help(call, caller);
    const int64_t read = ReadUntil(call, caller.clan);
    std::optional<Message> message;
    if (type == Message::HELP_WANTED) {
        message = AskForHelp(call, caller);
    } else if (type == Message::TEXT) {
        const std::string text = Call::Read(call.Record("TextData"), "Message", std::string());
        message = WrittenBefore(call, Message::After(call, caller.clan, read), text);
        if (!message && !call.common.rates.Allow("lines " + call.account, LINES_A_MINUTE, 60, call.Now()))
            throw Refusal(Why::TooSoon, "too many lines");
        if (!message)
            message = Say(call, caller, text);
    } else {
        throw Refusal(Why::Unsound, "no such message");
    }
    return {{"Chat", Describe(call, {*message})[0]},
            {"ChatList", Describe(call, Message::After(call, caller.clan, read))},
            {"NextFromDateUpdated", NextDate(call, caller.clan)}};
}

} // namespace orbrush::service
