#include "game/social/friends/invitation.h"

#include "engine/base/url.h"
#include "game/backend/zibas.h"
#include "game/core/store/setting.h"
#include "game/social/friends/link_friend.h"
#include "game/ui/text/communicator.h"

#include <algorithm>
#include <cctype>

namespace orbrush {
namespace {

constexpr size_t LONGEST_ID = 64, LONGEST_NAME = 80, LONGEST_FACE = 3; // in bytes

/// Of "friend=abc&name=Kim".
std::string Part(std::string_view query, const std::string& name) {
    const size_t begin = ("&" + std::string(query)).find("&" + name + "=");
    if (begin == std::string::npos)
        return {};
    query = query.substr(begin + name.size() + 1);
    return UnescapeUrl(query.substr(0, query.find('&')));
}

bool IsPlain(const std::string& text, size_t longest, int (*isRight)(int)) {
    return !text.empty() && text.size() <= longest &&
           std::ranges::all_of(text, [&](unsigned char letter) { return letter < 128 && isRight(letter); });
}

} // namespace

std::string Invitation::Link() {
    auto& me = ZibSetting::Instance()->userSetting;
    return Communicator::GAME_LINK() + "?friend=" + EscapeUrl(Zibas::FireAuthId()) +
           "&name=" + EscapeUrl(me.GetAvtaarName()) + "&face=" + std::to_string(me.AvtaarId);
}

/// Anybody may have written it.
std::optional<Invitation> Invitation::Find(const std::string& text) {
    const std::string begin = Communicator::GAME_LINK() + "?";
    const size_t place = text.find(begin);
    if (place == std::string::npos)
        return std::nullopt;
    std::string_view query = std::string_view(text).substr(place + begin.size());
    query = query.substr(0, query.find_first_of(" \t\r\n"));
    Invitation found{Part(query, "friend"), PlainName(Part(query, "name")), Part(query, "face")};
    if (!IsPlain(found.face, LONGEST_FACE, std::isdigit))
        found.face = "0";
    const bool isSound = IsPlain(found.friendId, LONGEST_ID, std::isalnum) && !found.name.empty() &&
                         found.name.size() <= LONGEST_NAME;
    return isSound ? std::optional(found) : std::nullopt;
}

} // namespace orbrush
