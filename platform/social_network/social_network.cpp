#include "platform/social_network/social_network.h"

#include "engine/app/application.h"
#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/json/mapper.h"
#include "engine/motion/tween.h"
#include "engine/net/http_client.h"
#include "engine/store/obscured_store.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr float ANSWER_TIME = 0.3f; // seconds
constexpr const char* OFFLINE = "The network can't be reached.";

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
    m.Add("since", &Member::since);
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
    Ask({.kind = Question::SigningIn, .wanted = permissions, .done = std::move(done)});
}

void SocialNetwork::LogOut() {
    member.reset();
    App().obscuredStore->DeleteKey(STORED);
}

void SocialNetwork::Request(const std::string& query, Method method, Done done) {
    Later([this, query, method, done = std::move(done)] { done(ReplyTo(query, method)); });
}

SocialResult SocialNetwork::ReplyTo(const std::string& query, Method method) const {
    if (!App().http->IsOnline())
        return {.error = OFFLINE};
    if (!member || method != Method::GET || !query.starts_with("/me?fields="))
        return {.error = "The network doesn't answer this."};
    const std::string fields = query.substr(query.find('=') + 1);
    const bool areFriendsOpen = std::ranges::count(member->token.Permissions, USER_FRIENDS) > 0;
    const auto list = [=](const std::vector<SocialUser>& users) -> SocialResult {
        return {.reply = ToJsonText(areFriendsOpen ? SocialUserList{users} : SocialUserList())};
    };
    if (fields.starts_with("friends"))
        return list(people.Players(member->since, App().DeviceTime()));
    if (fields.starts_with("invitable_friends"))
        return list(people.Others());
    return {.reply = ToJsonText(member->user)};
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
    const bool isSignedIn = member || newQuestion.kind == Question::SigningIn;
    const std::string problem = question                  ? "The network waits for another answer."
                                : !App().http->IsOnline() ? OFFLINE
                                : !isSignedIn             ? "Nobody is signed in."
                                                          : "";
    if (!problem.empty())
        return Later([done = newQuestion.done, problem] { done({.error = problem}); });
    question = std::move(newQuestion);
    QuestionChanged();
}

void SocialNetwork::SignIn(const std::string& name, const std::vector<std::string>& permissions) {
    if (!App().http->IsOnline())
        return Answer({.error = OFFLINE});
    const std::string id = member ? member->user.Id : NewGuid();
    const DateTime since = member ? member->since : App().DeviceTime();
    member = Member{{.Id = id, .Name = name, .FirstName = name}, {id, NewGuid(), permissions}, since};
    App().obscuredStore->SetText(STORED, ToJsonText(*member));
    Answer({.chosen = permissions});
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
