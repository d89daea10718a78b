#pragma once

#include "game/core/singleton.h"

#include <functional>
#include <string>

namespace orbrush {

/// The line from the game to the makers' service, and the paths of all calls. Who calls does so by
/// `service_call.h`.
class ZibasAPI : public ZibSingleton<ZibasAPI> {
public:
    static constexpr const char* SAVE_SCORE_API = "/ScoreAPI/save";
    static constexpr const char* LOAD_SCORE_API = "/ScoreAPI/get";
    static constexpr const char* USER_DEVICE_API = "/UserDeviceSyncAPI/";
    static constexpr const char* CLAIM = "/AccountAPI/claim";
    static constexpr const char* SEND_OTP = "/CredentialAPI/sendOtp";
    static constexpr const char* VALIDATE_OTP = "/CredentialAPI/validateOtp";
    static constexpr const char* GET_EMAIL_CRED = "/CredentialAPI/getEmailCred";
    static constexpr const char* GET_LINK_FRIENDS_API = "/LinkFriendsAPI/get";
    static constexpr const char* SAVE_LINK_FRIENDS_API = "/LinkFriendsAPI/save";
    static constexpr const char* CLAN_CREATE = "/ClansAPI/create";
    static constexpr const char* CLAN_GET = "/ClansAPI/get";
    static constexpr const char* CLAN_UPDATE = "/ClansAPI/update";
    static constexpr const char* CLAN_SEARCH = "/ClansAPI/search";
    static constexpr const char* CLAN_SUGGEST = "/ClansAPI/suggest";
    static constexpr const char* CLAN_JOIN = "/ClansAPI/join";
    static constexpr const char* CLAN_LEAVE = "/ClansAPI/leave";
    static constexpr const char* CLAN_GET_MY_CLAN_DATA = "/ClansAPI/getMyClanData";
    static constexpr const char* CLAN_GET_ALL_CLAN_PLAYERS = "/ClansAPI/getAllClanPlayers";
    static constexpr const char* CLAN_UPDATE_CLAN_PLAYER = "/ClansAPI/updateClanPlayer";
    static constexpr const char* CLAN_PROMOTE_CLAN_PLAYER = "/ClansAPI/promoteClanPlayer";
    static constexpr const char* CLAN_KICK_CLAN_PLAYER = "/ClansAPI/kickClanPlayer";
    static constexpr const char* CLAN_GET_CHATS = "/ClansAPI/getClanChats";
    static constexpr const char* CLAN_CREATE_CHAT = "/ClansAPI/createClanChat";
    static constexpr const char* TOURNAMENT_API_GET_LB = "/StarTourneyAPI/getLeaderboard";
    static constexpr const char* TOURNAMENT_API_SAVE_SCORE = "/StarTourneyAPI/saveScore";

    /// With true and the reply, whatever it says; or with false and why there is none.
    using Callback = std::function<void(bool arrived, const std::string& text)>;
    /// What CallService is made of: a JSON text goes to a path.
    static Routine CallGlobalLambdaProxy(std::string apiPath, std::string json, Callback callback);

    /// To the address in the settings, or else to a service that is started here. For the program itself:
    /// tests and tools have their own.
    static void OpenLine(Application& application);

    void Init() override;

private:
    int i = 0; // calls so far
};

} // namespace orbrush
