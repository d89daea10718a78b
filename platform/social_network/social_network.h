#pragma once

#include "engine/object/signal.h"
#include "platform/accounts/sign_in_desk.h"
#include "platform/social_network/social_people.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// What the network lets a signed-in player's game do.
struct SocialToken {
    std::string UserId, TokenString;
    std::vector<std::string> Permissions;
    static void Describe(Members& members);
};

/// How something ended that was asked of the network, or of the player in its name.
struct SocialResult {
    bool isCancelled = false;
    std::string error;               // empty: none
    std::string reply;               // to a request: its JSON text. To an invitation: its id
    std::vector<std::string> chosen; // permissions that were given, friends who were invited
    bool Succeeded() const { return !isCancelled && error.empty(); }
};

/// The social network where the player has friends, reached by App().Service<SocialNetwork>(). This one is a
/// stand-in: players sign in at the SignInDesk, are asked before anything is done in their name, and have a
/// few invented friends. Every answer takes a moment, and none comes while the device is offline.
class SocialNetwork {
public:
    using Done = std::function<void(const SocialResult&)>;
    static constexpr const char* USER_FRIENDS = "user_friends"; // the permission to see them
    static constexpr const char* STORED = "SocialNetwork.Member";

    SocialNetwork();

    // --- Who is signed in, also from an earlier run
    void Initialize(std::function<void()> done);
    bool IsLoggedIn() const { return member.has_value(); }
    const SocialToken* CurrentToken() const { return member ? &member->token : nullptr; }
    void LogIn(const std::vector<std::string>& permissions, Done done);
    void LogOut();

    /// Knows "/me?fields=...", with "friends" or "invitable_friends" for theirs.
    enum class Method { GET, POST, DELETE };
    void Request(const std::string& query, Method method, Done done);

    // --- In the player's name
    struct Invitation {
        std::string title, message;
        std::vector<std::string> to; // none: whoever the player likes
    };
    void Invite(const Invitation& invitation, Done done);
    struct Post {
        std::string address, title, description, picture;
    };
    void Share(const Post& post, Done done);

    // --- For who shows the player what is asked
    struct Question {
        enum Kind { Inviting, Posting } kind = Inviting;
        std::string title, text;
        std::vector<SocialUser> people; // who can be invited
        Done done;
    };
    const std::optional<Question>& OpenQuestion() const { return question; }
    Signal<> QuestionChanged;
    void Send(const std::vector<std::string>& people = {}); // the invitation, or the post
    void Cancel() { Answer({.isCancelled = true}); }
    void Fail() { Answer({.error = "The network can't do this now."}); }

private:
    struct Member {
        SocialUser user;
        SocialToken token;
        static void Describe(Members& members);
    };
    void SignedIn(const ProviderAccount& account, const std::vector<std::string>& permissions);
    void Ask(Question newQuestion);
    void Answer(const SocialResult& result);
    bool AreFriendsOpen() const;
    void RequestFriends(Done done) const;
    SocialResult ReplyTo(const std::string& query, Method method) const;

    const SocialPeople people;
    std::optional<Member> member;
    std::optional<Question> question;
};

} // namespace orbrush
