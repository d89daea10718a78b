#pragma once

#include "engine/base/date_time.h"
#include "game/core/singleton.h"

#include <map>
#include <string>

namespace orbrush {

class Members;

/// Named timers: a free spin each day, a pause between two offers. A timer never fires; it is a date on the
/// trusted clock that is asked for, and that survives the end of the game.
///
///     if (ZibEventManager::Instance()->IsReady("FreeSpin", true)) {
///         ZibEventManager::Instance()->ResetRegisterEventHours("FreeSpin", 24);
class ZibEventManager : public ZibSingleton<ZibEventManager> {
public:
    static constexpr const char* PP_KEY = "PPKey";

    // These leave a timer that exists as it is.
    void RegisterEvent(const std::string& name, float initialTimeInSeconds, float timeInSeconds);
    void RegisterEventHours(const std::string& name, float initialTimeInHours, float timeInHours);
    void RegisterEventDateTime(const std::string& name, float lifeTime, DateTime nextHit);

    /// A fresh timer in place of any other of that name.
    void ForceRegisterEvent(const std::string& name, float lifeTimeSeconds);
    void DeRegisterEvent(const std::string& name);
    bool IsEventRegistered(const std::string& name) const { return eventDict.contains(name); }

    /// The default is for a name that isn't registered.
    bool IsReady(const std::string& name, bool defaultVal);
    /// How many times it would have hit until now.
    int GetReadyCount(const std::string& name, int defaultVal = 0);
    /// Zero or less once it is ready. Never more than its lifetime: a longer wait is cut to that.
    TimeSpan GetTimeRemaining(const std::string& name);

    /// From now on, for its own lifetime.
    void ResetEvent(const std::string& name);
    /// Likewise; the lifetime given here is only for a timer that doesn't exist yet.
    void ResetRegisterEvent(const std::string& name, float lifeTimeSeconds);
    void ResetRegisterEventHours(const std::string& name, float lifeTimeHours);
    /// Makes it ready.
    void NowEvent(const std::string& name);

    void Init() override;
    void SaveToLocal() const;

private:
    struct EventInfo {
        float lifeTime = 0; // seconds
        DateTime nextHit;
        static void Describe(Members& members);
    };
    const EventInfo* Find(const std::string& name) const;
    void Store(const std::string& name, float lifeTime, DateTime nextHit);

    std::map<std::string, EventInfo> eventDict;
};

} // namespace orbrush
