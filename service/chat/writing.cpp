#include "service/chat/writing.h"

#include "service/clans/clan.h"
#include "service/devices/device_record.h"
#include "service/devices/game_config.h"
#include "service/time_spans.h"
#include "service/wire/public_text.h"

#include <algorithm>

namespace orbrush::service {
namespace {

int64_t RestAfterAsking(const Call& call, const std::string& player) {
    constexpr int64_t REST = 8 * HOUR, REST_OF_TESTERS = 120;
    return GameConfig(call).IsTester(call, DeviceRecord::Newest(call, player)) ? REST_OF_TESTERS : REST;
}

/// The same from the same device, which nobody has answered yet: the game hasn't heard of it.
std::optional<Message> SentBefore(const Call& call, const Member& caller) {
    constexpr int64_t A_WHILE = 600;
    const auto found =
        call.Run("SELECT Date, Data FROM messages WHERE GameId = ?1 AND ClanId = ?2 AND PlayerId = ?3 "
                 "AND Type = 'GiftRequest' AND Date > ?4 AND NOT EXISTS (SELECT 1 FROM donations "
                 "WHERE GameId = ?1 AND ClanId = ?2 AND Request = messages.Date)",
                 {call.gameId, caller.clan, caller.id, (call.Now() - A_WHILE) * 1000});
    if (found.empty())
        return std::nullopt;
    Json data = Parse(found[0].Text(1));
    return data.at("Session") == call.session ? std::optional(Message{caller.clan, found[0].Number(0),
                                                                      Message::HELP_WANTED, caller.id, data})
                                              : std::nullopt;
}

} // namespace

Message Say(const Call& call, const Member& caller, const std::string& text, Json about) {
    about["Message"] = PublicText(text, Message::LONGEST_TEXT);
    if (about["Message"] == "")
        throw Refusal(Why::Unsound, "nothing is written");
    Message said = Message::Add(call, caller.clan, Message::TEXT, caller.id, std::move(about));
    Message::RemoveFirstLines(call, caller.clan, caller.id);
    if (caller.IsNew(call.Now()))
        Message::RemoveFirstLinesOfStrangers(call, caller.clan);
    return said;
}

Message AskForHelp(const Call& call, Member caller) {
    if (const auto before = SentBefore(call, caller))
        return *before;
    // A time ahead of now is from before a clock was put back.
    if (caller.asked > 0 && caller.asked <= call.Now() &&
        call.Now() < caller.asked + RestAfterAsking(call, caller.id))
        throw Refusal(Why::TooSoon, "asked not long ago");
    caller.asked = call.Now();
    caller.Save(call);
    return Message::Add(call, caller.clan, Message::HELP_WANTED, caller.id, {{"Session", call.session}});
}

Message Help(const Call& call, Member caller, const std::string& id) {
    const auto request = Message::Find(call, caller.clan, id);
    if (!request || request->type != Message::HELP_WANTED)
        throw Refusal(Why::Unknown, "no such request");
    if (request->player == caller.id)
        throw Refusal(Why::NotAllowed, "one's own request");
    const auto donors =
        call.Run("SELECT Donor FROM donations WHERE GameId = ? AND ClanId = ? AND Request = ?",
                 {call.gameId, caller.clan, request->date});
    const bool hasHelped =
        std::ranges::any_of(donors, [&](const auto& row) { return row.Text(0) == caller.id; });
    if (hasHelped || int64_t(donors.size()) >= Message::HELPS || !request->IsOpen(call.Now()))
        throw Refusal(Why::Taken, "too late, or for the second time");
    call.Run("INSERT INTO donations VALUES (?, ?, ?, ?, ?)",
             {call.gameId, caller.clan, request->date, caller.id, call.Now()});
    caller.helps.Add(call.Now());
    caller.Save(call);
    Clan clan = Clan::Find(call, caller.clan).value();
    clan.helps.Add(call.Now());
    clan.Save(call);
    return *request;
}

} // namespace orbrush::service
