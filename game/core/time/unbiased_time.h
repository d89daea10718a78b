#pragma once

#include "engine/base/date_time.h"
#include "engine/object/notice.h"
#include "game/core/singleton.h"

#include <optional>
#include <string>

namespace orbrush {

struct HttpReply;

/// The time that a player can't move by setting the device's clock: every duration, cooldown and event of the
/// game reads it. It asks a public web site for the time now and then, and counts on from the last good
/// answer by the machine's own clock, also after a restart of the game. Only when no site has answered since
/// the machine was started, it is the device's own time, but never one before the last answer: a machine may
/// begin days in the past. The makers' service on this device is the last site.
class ZibUnbiasedTime : public ZibSingletonUpdater<ZibUnbiasedTime> {
public:
    static constexpr const char* PP_KEY = "ZibUnbiasedTime.Answer";

    // These can always be asked, also before the clock exists.
    static DateTime UtcNow();
    static DateTime Now();   // where the player is
    static DateTime Today(); // the local midnight
    static std::string UtcIsoString();
    /// Whether anybody can have played on that date. A machine without a battery begins in 1970.
    static bool IsPossible(DateTime date);
    /// For what must not happen on an unchecked clock.
    static bool IsNetworkTimeUpdated();

    /// The true time has become known, and the clock until then was fast.
    static constexpr Notice<> SetBack;

    /// Asks the current site. Without force, only when no request is under way.
    void PingTimeServerNow(bool force);
    /// Takes the time from the reply to any other request.
    void GotResponseFromZibasServer(const std::string& url, const HttpReply& reply);

    void Init() override;
    void OnStarted() override { Restart(); }
    void RefreshPause() override { Restart(); }
    void ZibUpdate() override;

    int PING_TIMEOUT = 10;

private:
    static constexpr int RETRY_TIME_SEC_SUCCESS = 200;
    static constexpr int RETRY_TIME_SEC_FAILED[] = {20, 50, 100, 200};

    void Restart();
    std::string GetTimeServer();
    bool IsServiceNext();
    int Patience() const; // with the current site, in seconds
    void Answered(const std::string& site, const HttpReply& reply);
    void ValidateDateHeader(const std::string& header, const std::string& url);
    void ReportFailure(const std::string& error, const std::string& url);

    /// What the last good answer means for the machine's clock.
    struct Answer {
        std::string machineStart;
        DateTime machineStartedAt;
        DateTime latest; // the time when anybody has answered last
        static void Describe(Members& members);
    };
    static TimeSpan DeviceIsAhead();
    static DateTime Corrected(DateTime device);

    Answer answer;
    bool isNetworkTimeUpdated = false;
    int errCount = 0;
    size_t timeServerIndex = 0;
    double nextHit = 0;                            // in real time since the start, like the next one
    std::optional<double> updateProgressStartTime; // of the request under way
    int request = 0;
};

} // namespace orbrush
