#include "service/service.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "service/accounts/sessions.h"
#include "service/operations.h"
#include "service/wire/machine.h"
#include "service/wire/token.h"

#include <chrono>
#include <ctime>
#include <sys/stat.h>

namespace orbrush::service {
namespace {

constexpr const char* GAME_FOR_TESTS = "orbrush-test";

Reply Describe(int status, const char* text) {
    return {{"Status", status}, {"ErrorMessage", text}};
}

bool AllowCall(const Call& call) {
    constexpr size_t CALLS_A_MINUTE = 120, PLAYERS_AT_A_PLACE = 10;
    Rates& rates = call.common.rates;
    if (call.account.empty())
        return rates.AllowFrom(call.machine, "calls", CALLS_A_MINUTE, 60, call.Now());
    // Accounts are free: who has many of them may still not call for all.
    return rates.Allow("calls " + call.account, CALLS_A_MINUTE, 60, call.Now()) &&
           (call.machine.empty() || rates.AllowFrom(call.machine, "calls of players",
                                                    PLAYERS_AT_A_PLACE * CALLS_A_MINUTE, 60, call.Now()));
}

/// A long list is work for several calls, and counts so.
void CountLists(const Call& call, const Reply& reply) {
    constexpr size_t ROWS_OF_A_CALL = 500;
    for (const Reply& member : reply)
        for (size_t rows = ROWS_OF_A_CALL; member.is_array() && rows <= member.size(); rows += ROWS_OF_A_CALL)
            AllowCall(call);
}

/// So a call that was built before a change of account can't write into the new one.
void CheckNames(const Call& call) {
    const auto check = [&](const Json& record, const char* name) {
        const std::string id = Call::Read(record, name, std::string());
        if (!id.empty() && id != call.account)
            throw Refusal(Why::NotAllowed, "this is somebody else's");
    };
    check(call.body, "UserId");
    check(call.body, "PlayerId");
    if (const auto player = call.body.find("ClanPlayer"); player != call.body.end() && player->is_object())
        check(*player, "PlayerId");
}

std::string GameIn(const Json& body) {
    return ToLower(Call::Read(body, "GameId", std::string()));
}

/// A game without players, in which testers try out calls. Nobody's progress is at stake there.
bool IsForTests(const std::string& gameId, const Options& options) {
    return gameId == GAME_FOR_TESTS && (options.isTest || !options.IsShared());
}

/// Whom the body names is believed, unless he exists.
void BeNobody(Call& call) {
    call.gameId = GAME_FOR_TESTS;
    for (const char* name : {"UserId", "PlayerId"})
        if (const std::string id = Call::Read(call.body, name, std::string());
            !id.empty() && id != call.account) {
            if (!call.Run("SELECT 1 FROM accounts WHERE UserId = ?", {id}).empty())
                throw Refusal(Why::NotAllowed, "this is somebody else's");
            call.account = id;
        }
}

Json ReadBody(const std::string& text) {
    try {
        Json body = ParseRequest(text.empty() ? "{}" : text);
        if (body.is_object())
            return body;
    } catch (const std::exception&) {
    }
    throw HttpRefusal(400, "unreadable");
}

/// One for each weekday, written once the day has begun. One that fails is tried again each minute.
void CopyOfTonight(const Database& database, const std::string& folder) {
    const auto dayOf = [](std::time_t time) {
        char text[64];
        std::tm parts{};
        std::strftime(text, sizeof text, "%A %F", localtime_r(&time, &parts));
        return std::string(text);
    };
    const std::string today = dayOf(std::time(nullptr));
    const std::string copy = folder + "/service-" + today.substr(0, today.find(' ')) + ".db";
    struct stat file;
    if (stat(copy.c_str(), &file) == 0 && dayOf(file.st_mtime) == today)
        return;
    try {
        database.CopyTo(copy);
    } catch (const std::exception& error) {
        LogOnce(LogLevel::Error, "No copy of the accounts could be made on " + today + ": " + error.what());
    }
}

} // namespace

void Service::Tidy() const {
    common.outbox.RemoveOld();
    if (common.options.IsShared())
        CopyOfTonight(common.database, common.options.data);
}

void Service::End() {
    const std::lock_guard guard(mutex);
    try {
        common.database.Gather();
    } catch (const std::exception& error) { // nothing is lost: the next start does it
        LogError(error.what());
    }
}

Answer Service::Handle(const Question& question) {
    const auto start = std::chrono::steady_clock::now();
    LogLine line;
    Answer answer;
    try {
        answer.body = Run(question, line);
    } catch (const HttpRefusal& refusal) {
        answer = {refusal.status, Write(Describe(refusal.status, refusal.what()))};
    } catch (const std::exception& error) {
        LogError(error.what());
        answer = {500, Write(Describe(500, "the service failed"))};
    }
    line.httpStatus = answer.httpStatus;
    const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
    log.Write(line, passed.count());
    return answer;
}

std::string Service::Run(const Question& question, LogLine& line) {
    const Operation* operation = Operation::Find(question.path);
    if (!operation)
        throw HttpRefusal(404, "no such path");
    line.path = question.path;
    const Token token = Open(question.token);
    Call call{common, question.path, {}, common.options.gameId};
    call.machine = question.machine;
    call.address = question.address;
    call.language = question.language;
    call.device = token.device;
    call.now = common.options.GoesByTheGamesClock()
                   ? token.now
                   : DateTime::FromUnix(std::chrono::duration<double>(
                                            std::chrono::floor<std::chrono::milliseconds>(
                                                std::chrono::system_clock::now().time_since_epoch()))
                                            .count());
    call.now.kind = DateKind::Utc;
    call.account = question.actor;
    if (!question.session.empty())
        call.session = ToHex(Sha256(question.session));
    if (call.account.empty())
        LetIn(call, token, *operation);
    call.body = ReadBody(question.body);
    Reply reply;
    try {
        reply = Run(call, token, *operation, line);
    } catch (const Refusal& refusal) {
        line.status = int(refusal.why);
        if (operation->refuses == Operation::BY_HTTP)
            throw HttpRefusal(refusal.why == Why::NotAllowed ? 403 : 400, refusal.what());
        return Write(Describe(line.status, refusal.what()));
    }
    if (operation->refuses == Operation::BY_STATUS) {
        Reply whole = {{"Status", 0}, {"ServerTime", FormatText(DateTime::FromUnix(double(call.Now())))}};
        for (const auto& [name, value] : reply.items())
            whole[name] = std::move(value);
        line.status = whole["Status"];
        reply = std::move(whole);
    }
    return Write(reply);
}

/// Finds out who calls, before anything is read of what he sends: that can be work.
void Service::LetIn(Call& call, const Token& token, const Operation& operation) {
    const Turns::Turn turn(turns, NetworkOf(call.machine));
    const std::lock_guard guard(mutex);
    common.database.Together([&] {
        if (!call.session.empty())
            call.account = Sessions::Use(call, call.session);
        if (!AllowCall(call))
            throw HttpRefusal(429, "too many calls");
        if (operation.caller == Operation::KNOWN && (call.account.empty() || call.account != token.userId))
            throw HttpRefusal(401, "unknown session");
    });
}

Reply Service::Run(Call& call, const Token& token, const Operation& operation, LogLine& line) {
    for (const std::string caller = call.account;; call.account = caller) // a test may be nobody by then
        try {
            return TakeTurn(call, token, operation, line);
        } catch (const Meanwhile& meanwhile) {
            meanwhile.work(call);
        }
}

/// All that others have to wait for.
Reply Service::TakeTurn(Call& call, const Token& token, const Operation& operation, LogLine& line) {
    const Turns::Turn turn(turns, NetworkOf(call.machine));
    const std::lock_guard guard(mutex);
    Reply reply;
    common.database.Together([&] {
        CheckCaller(call, token, operation);
        line.account = call.account;
        if (operation.before)
            operation.before(call);
    });
    common.database.Together([&] { reply = operation.run(call); });
    CountLists(call, reply);
    return reply;
}

void Service::CheckCaller(Call& call, const Token& token, const Operation& operation) {
    if (call.session.empty())
        return;
    if (Sessions::Use(call, call.session) != call.account)
        throw HttpRefusal(401, "the session has just ended");
    if (operation.caller != Operation::KNOWN)
        return;
    if (IsForTests(token.gameId, common.options) || IsForTests(GameIn(call.body), common.options))
        BeNobody(call);
    else
        CheckNames(call);
}

Token Service::Open(const std::string& text) const {
    Token token = Token::Open(text, common.key);
    if (token.gameId != common.options.gameId && !IsForTests(token.gameId, common.options))
        throw HttpRefusal(401, "another game");
    return token;
}

void Service::CheckToken(const std::string& token) const {
    Open(token);
}

} // namespace orbrush::service
