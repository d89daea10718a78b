#include "platform/accounts/sign_in_desk.h"

#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/net/http_client.h"
#include "engine/store/obscured_store.h"
#include "platform/accounts/service_calls.h"

namespace orbrush {
namespace {

constexpr float ANSWER_TIME = 0.3f; // seconds

struct CodeRequest {
    std::string Username, Provider, Otp, Name;
    static void Describe(Members& m) {
        m.Add("Username", &CodeRequest::Username);
        m.Add("Provider", &CodeRequest::Provider);
        m.Add("Otp", &CodeRequest::Otp);
        m.Add("Name", &CodeRequest::Name);
    }
};

struct ProviderReply : ServiceAnswer {
    std::string Subject, Name, Email, Token;
    static void Describe(Members& m) {
        ServiceAnswer::Describe(m);
        m.Add("Subject", &ProviderReply::Subject);
        m.Add("Name", &ProviderReply::Name);
        m.Add("Email", &ProviderReply::Email);
        m.Add("Token", &ProviderReply::Token);
    }
};

} // namespace

void ProviderAccount::Describe(Members& m) {
    m.Add("Subject", &ProviderAccount::Subject);
    m.Add("Name", &ProviderAccount::Name);
    m.Add("Email", &ProviderAccount::Email);
    m.Add("Token", &ProviderAccount::Token);
}

void SignInDesk::Entry::Describe(Members& m) {
    m.Add("account", &Entry::account);
    m.Add("isSignedIn", &Entry::isSignedIn);
}

SignInDesk::SignInDesk() {
    const std::string text = App().obscuredStore->GetText(STORED);
    try {
        if (!text.empty())
            entries = FromJsonText<std::map<std::string, Entry>>(text);
    } catch (const std::exception&) {
        LogError("Who has signed in with other accounts can't be read.");
    }
}

void SignInDesk::Store() const {
    App().obscuredStore->SetText(STORED, ToJsonText(entries));
}

const ProviderAccount* SignInDesk::Current(const std::string& provider) const {
    const auto entry = entries.find(provider);
    return entry != entries.end() && entry->second.isSignedIn ? &entry->second.account : nullptr;
}

void SignInDesk::SignOut(const std::string& provider) {
    if (const auto entry = entries.find(provider); entry != entries.end()) {
        entry->second.isSignedIn = false;
        Store();
    }
}

/// One question at a time, and none while it would come to nothing.
void SignInDesk::SignIn(const std::string& provider, const std::vector<std::string>& permissions, Done done) {
    if (question || !App().http->IsOnline()) {
        Tween().After(ANSWER_TIME, [done] { done({.error = "Nobody can be asked now."}); }).SetRealTime();
        return;
    }
    question = {provider, permissions, std::move(done)};
    QuestionChanged();
}

// --- The player's answers

const ProviderAccount* SignInDesk::Known() const {
    const auto entry = question ? entries.find(question->provider) : entries.end();
    return entry == entries.end() ? nullptr : &entry->second.account;
}

void SignInDesk::SendCode(const std::string& email, std::function<void(CodeAnswer)> done) {
    AskService<ServiceAnswer>(
        "/CredentialAPI/sendOtp", CodeRequest{email},
        [done = std::move(done)](const ServiceAnswer& reply) { done(ToCodeAnswer(reply.Status)); });
}

void SignInDesk::CheckCode(const std::string& email, const std::string& code, const std::string& name,
                           std::function<void(CodeAnswer)> done) {
    if (!question)
        return;
    AskService<ProviderReply>("/AccountAPI/provider", CodeRequest{email, question->provider, code, name},
                              [this, done = std::move(done)](const ProviderReply& reply) {
                                  const bool isRight = reply.Succeeded() && !reply.Token.empty();
                                  if (isRight)
                                      Remember({reply.Subject, reply.Name, reply.Email, reply.Token});
                                  done(isRight             ? CodeAnswer::Done
                                       : reply.Succeeded() ? CodeAnswer::Wrong
                                                           : ToCodeAnswer(reply.Status));
                              });
}

void SignInDesk::Remember(const ProviderAccount& account) {
    if (question)
        entries[question->provider].account = account;
    Store();
}

void SignInDesk::ForgetKnown() {
    if (question)
        entries.erase(question->provider);
    Store();
}

void SignInDesk::Confirm(const std::vector<std::string>& permissions) {
    const ProviderAccount* known = Known();
    if (!known || !App().http->IsOnline())
        return Fail();
    entries[question->provider].isSignedIn = true;
    Store();
    Answer({.account = *known, .permissions = permissions});
}

void SignInDesk::Answer(const Result& result) {
    if (!question)
        return;
    const Done done = std::move(question->done);
    question.reset();
    QuestionChanged();
    Tween().After(ANSWER_TIME, [done, result] { done(result); }).SetRealTime();
}

} // namespace orbrush
