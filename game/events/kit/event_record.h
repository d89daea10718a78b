#pragma once

#include "game/core/store/json_convert.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/events/kit/event_window.h"
#include "game/map/when_map_opens.h"

#include <optional>

namespace orbrush {

/// To join: the calendar, with the record of an event.
/// What is saved of the event that runs, or ran last; none before the first one. It is live from its
/// StartTime to its EndTime:
///
///     EventRecord<CandyEvent> event{"CandyEventManager.EventData"};
///     ...
///     event.KeepFor(*this);          // in Init
///     event = CandyEvent::Begin(60); // now there is an event->EndTime, and event.TimeLeft() counts down
///     event.Save();                  // after every change
///
/// A record with rules of its own has an IsLive, or a Mend that tells whether it had to. One that doesn't end
/// by its time, or that a wrong clock makes worthless, has Load in place of KeepFor.
template <class Record> class EventRecord : public std::optional<Record> {
public:
    explicit EventRecord(const char* key) : key(key) {}
    using std::optional<Record>::operator=;

    /// Reads it, and mends the dates that a wrong clock has saved, as soon as that can be known.
    void KeepFor(Tracked& manager) {
        Load();
        const auto mend = [this] {
            if (*this && Mend())
                Save();
        };
        KeepMended(&manager, mend);
        WhenMapOpens(&manager, mend);
    }
    void Load() { *this = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<Record>>(key); }
    void Save() const { ZibJsonConvert::SerializeObscuredPrefs<std::optional<Record>>(key, *this); }

    bool IsLive() const {
        if constexpr (requires(const Record& record) { record.IsLive(); })
            return *this && (*this)->IsLive();
        else
            return *this && EventWindow{(*this)->StartTime, (*this)->EndTime}.IsLive();
    }
    /// None when it isn't live.
    TimeSpan TimeLeft() const { return IsLive() ? EndTime() - ZibUnbiasedTime::UtcNow() : TimeSpan(); }
    DateTime EndTime() const { return *this ? (*this)->EndTime : DateTime(); }

private:
    bool Mend() {
        if constexpr (requires(Record & record) { record.Mend(); })
            return (*this)->Mend();
        else
            return MendClock((*this)->StartTime, (*this)->EndTime);
    }

    const char* key; // in the player's saves
};

} // namespace orbrush
