#include "platform/social_network/social_network.h"

#include "engine/app/application.h"
#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/json/mapper.h"
#include "engine/motion/tween.h"
#include "engine/net/http_client.h"
#include "engine/store/obscured_store.h"
#include "platform/accounts/service_calls.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr float ANSWER_TIME = 0.3f; // seconds
constexpr const char* OFFLINE = "The network can't be reached.";

struct FriendsRequest {
    std::string Token;
    static void Describe(Members& m) { m.Add("Token", &FriendsRequest::Token); }
};

/// Those who play, too: the makers' service knows them.
struct FriendsReply : ServiceAnswer {
    struct Friend {
        std::string Id, Name, FirstName, LastName;
        int Face = 0, MaxLevel = 0;
        static void Describe(Members& m) {
            m.Add("Id", &Friend::Id);
            m.Add("Name", &Friend::Name);
            m.Add("FirstName", &Friend::FirstName);
            m.Add("LastName", &Friend::LastName);
            m.Add("Face", &Friend::Face);
            m.Add("MaxLevel", &Friend::MaxLevel);
        }
    };
    std::vector<Friend> Friends;
    static void Describe(Members& m) {
        ServiceAnswer::Describe(m);
        m.Add("Friends", &FriendsReply::Friends);
    }
};

void Later(std::function<void()> call) {
    Tween().After(ANSWER_TIME, std::move(call)).SetRealTime();
}

} // namespace

void SocialToken::Describe(Members& m) {
    m.Add("UserId", &SocialToken::UserId);
    m.Add("TokenString", &SocialToken::TokenString);
    m.Add("Permissions", &SocialToken::Permissions);
}

void SocialNetwork::Member::Describe(Members& m) {
    m.Add("user", &Member::user);
    m.Add("token", &Member::token);
}

SocialNetwork::SocialNetwork() {
    const std::string stored = App().obscuredStore->GetText(STORED);
    try {
        if (!stored.empty())
            member = FromJsonText<Member>(stored);
    } catch (const std::exception&) {
        LogError("Who was signed in to the social network can't be read.");
    }
}

void SocialNetwork::Initialize(std::function<void()> done) {
    Later(std::move(done));
}

// --- What the game asks

void SocialNetwork::LogIn(const std::vector<std::string>& permissions, Done done) {
    App().Service<SignInDesk>().SignIn(
        SignInDesk::FACEBOOK, permissions, [this, done = std::move(done)](const SignInDesk::Result& result) {
            if (result.Succeeded())
                SignedIn(result.account, result.permissions);
            done({.isCancelled = result.isCancelled, .error = result.error, .chosen = result.permissions});
        });
}

void SocialNetwork::SignedIn(const ProviderAccount& account, const std::vector<std::string>& permissions) {
    const std::string firstName = account.Name.substr(0, account.Name.find(' '));
    member =
        Member{{.Id = account.Subject, .Name = account.Name, .FirstName = firstName, .Email = account.Email},
               {account.Subject, account.Token, permissions}};
    App().obscuredStore->SetText(STORED, ToJsonText(*member));
}

void SocialNetwork::LogOut() {
    App().Service<SignInDesk>().SignOut(SignInDesk::FACEBOOK);
    member.reset();
    App().obscuredStore->DeleteKey(STORED);
}

void SocialNetwork::Request(const std::string& query, Method method, Done done) {
    if (member && App().http->IsOnline() && query.starts_with("/me?fields=friends") && AreFriendsOpen())
        return RequestFriends(std::move(done));
    Later([this, query, method, done = std::move(done)] { done(ReplyTo(query, method)); });
}

SocialResult SocialNetwork::ReplyTo(const std::string& query, Method method) const {
    if (!App().http->IsOnline())
        return {.error = OFFLINE};
    if (!member || method != Method::GET || !query.starts_with("/me?fields="))
        return {.error = "The network doesn't answer this."};
    const std::string fields = query.substr(query.find('=') + 1);
    if (fields.starts_with("friends"))
        return {.reply = ToJsonText(SocialUserList())};
    if (fields.starts_with("invitable_friends"))
        return {.reply = ToJsonText(AreFriendsOpen() ? SocialUserList{people.Others()} : SocialUserList())};
    return {.reply = ToJsonText(member->user)};
}

bool SocialNetwork::AreFriendsOpen() const {
    return std::ranges::count(member->token.Permissions, USER_FRIENDS) > 0;
}

void SocialNetwork::RequestFriends(Done done) const {
    AskService<FriendsReply>("/AccountAPI/friends", FriendsRequest{member->token.TokenString},
                             [done = std::move(done)](const FriendsReply& reply) {
                                 if (!reply.Succeeded())
                                     return done({.error = OFFLINE});
                                 SocialUserList users;
                                 for (const FriendsReply::Friend& each : reply.Friends)
                                     users.data.push_back({.Id = each.Id,
                                                           .Name = each.Name,
                                                           .FirstName = each.FirstName,
                                                           .LastName = each.LastName,
                                                           .PictureUrl = "faces/" + std::to_string(each.Face),
                                                           .MaxLevel = each.MaxLevel});
                                 done({.reply = ToJsonText(users)});
                             });
}

void SocialNetwork::Invite(const Invitation& invitation, Done done) {
    std::vector<SocialUser> candidates = people.Others();
    if (!invitation.to.empty())
        std::erase_if(candidates, [&](const SocialUser& user) {
            return std::ranges::count(invitation.to, user.Id) == 0;
        });
    Ask({.kind = Question::Inviting,
         .title = invitation.title,
         .text = invitation.message,
         .people = std::move(candidates),
         .done = std::move(done)});
}

void SocialNetwork::Share(const Post& post, Done done) {
    Ask({.kind = Question::Posting, .title = post.title, .text = post.description, .done = std::move(done)});
}

// --- What the player answers

/// One question at a time, and none while it would come to nothing.
void SocialNetwork::Ask(Question newQuestion) {
    const std::string problem = question                  ? "The network waits for another answer."
                                : !App().http->IsOnline() ? OFFLINE
                                : !member                 ? "Nobody is signed in."
                                                          : "";
    if (!problem.empty())
        return Later([done = newQuestion.done, problem] { done({.error = problem}); });
    question = std::move(newQuestion);
    QuestionChanged();
}

void SocialNetwork::Send(const std::vector<std::string>& chosen) {
    if (!App().http->IsOnline())
        return Answer({.error = OFFLINE});
    Answer({.reply = NewGuid(), .chosen = chosen});
}

void SocialNetwork::Answer(const SocialResult& result) {
    if (!question)
        return;
    const Done done = std::move(question->done);
    question.reset();
    QuestionChanged();
    Later([done, result] { done(result); });
}

} // namespace orbrush
