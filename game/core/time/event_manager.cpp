#include "game/core/time/event_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"

namespace orbrush {
namespace {

constexpr float HOUR = 3600;

DateTime FromNow(float seconds) {
    return ZibUnbiasedTime::UtcNow() + TimeSpan::FromSeconds(double(seconds));
}

std::string Unregistered(const std::string& name) {
    return "Please register event first: " + name;
}

} // namespace

void ZibEventManager::EventInfo::Describe(Members& m) {
    m.Add("lifeTime", &EventInfo::lifeTime);
    m.Add("nextHit", &EventInfo::nextHit);
}

void ZibEventManager::Init() {
    if (!App().obscuredStore->HasKey(PP_KEY))
        SaveToLocal();
    eventDict = ZibJsonConvert::DeserializeObscuredPrefs<decltype(eventDict)>(PP_KEY);
}

void ZibEventManager::SaveToLocal() const {
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, eventDict);
}

const ZibEventManager::EventInfo* ZibEventManager::Find(const std::string& name) const {
    const auto found = eventDict.find(name);
    return found == eventDict.end() ? nullptr : &found->second;
}

void ZibEventManager::Store(const std::string& name, float lifeTime, DateTime nextHit) {
    eventDict[name] = {lifeTime, nextHit};
    SaveToLocal();
}

void ZibEventManager::RegisterEvent(const std::string& name, float initialTimeInSeconds,
                                    float timeInSeconds) {
    RegisterEventDateTime(name, timeInSeconds, FromNow(initialTimeInSeconds));
}

void ZibEventManager::RegisterEventHours(const std::string& name, float initialTimeInHours,
                                         float timeInHours) {
    RegisterEvent(name, initialTimeInHours * HOUR, timeInHours * HOUR);
}

void ZibEventManager::RegisterEventDateTime(const std::string& name, float lifeTime, DateTime nextHit) {
    if (!IsEventRegistered(name))
        Store(name, lifeTime, nextHit);
}

void ZibEventManager::ForceRegisterEvent(const std::string& name, float lifeTimeSeconds) {
    Store(name, lifeTimeSeconds, FromNow(lifeTimeSeconds));
}

void ZibEventManager::DeRegisterEvent(const std::string& name) {
    if (eventDict.erase(name))
        SaveToLocal();
}

bool ZibEventManager::IsReady(const std::string& name, bool defaultVal) {
    return IsEventRegistered(name) ? GetTimeRemaining(name).TotalSeconds() <= 0 : defaultVal;
}

int ZibEventManager::GetReadyCount(const std::string& name, int) {
    const EventInfo* event = Find(name);
    if (!event || !IsReady(name, false))
        return 0;
    const double elapsed = (ZibUnbiasedTime::UtcNow() - event->nextHit).TotalSeconds();
    return event->lifeTime > 0 ? int(elapsed / double(event->lifeTime)) + 1 : 1;
}

TimeSpan ZibEventManager::GetTimeRemaining(const std::string& name) {
    const EventInfo* event = Find(name);
    if (!event) {
        ZibLog::Info(Unregistered(name));
        return {};
    }
    const TimeSpan remaining = event->nextHit - ZibUnbiasedTime::UtcNow();
    if (remaining.TotalSeconds() <= double(event->lifeTime))
        return remaining;
    ResetEvent(name); // the clock went back
    return event->nextHit - ZibUnbiasedTime::UtcNow();
}

void ZibEventManager::ResetEvent(const std::string& name) {
    if (const EventInfo* event = Find(name))
        Store(name, event->lifeTime, FromNow(event->lifeTime));
    else
        ZibLog::Error(Unregistered(name));
}

void ZibEventManager::ResetRegisterEvent(const std::string& name, float lifeTimeSeconds) {
    if (IsEventRegistered(name))
        ResetEvent(name);
    else
        ForceRegisterEvent(name, lifeTimeSeconds);
}

void ZibEventManager::ResetRegisterEventHours(const std::string& name, float lifeTimeHours) {
    ResetRegisterEvent(name, lifeTimeHours * HOUR);
}

void ZibEventManager::NowEvent(const std::string& name) {
    if (const EventInfo* event = Find(name))
        Store(name, event->lifeTime, ZibUnbiasedTime::UtcNow());
    else
        ZibLog::Info(Unregistered(name));
}

} // namespace orbrush
