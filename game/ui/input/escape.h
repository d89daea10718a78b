#pragma once

#include "game/core/singleton.h"

#include <vector>

namespace orbrush {

/// What answers the back key while it is the newest that wants to.
class IEscape {
public:
    virtual ~IEscape() = default;
    virtual void Escaped() = 0;
};

/// The back key (Escape here) goes to the handler that was added last, and to no other. Handlers add
/// themselves when they are enabled and remove themselves when they are disabled.
class ZibEscape : public ZibSingleton<ZibEscape> {
public:
    static constexpr float MAX_DISABLE_TIME = 10; // seconds, then the key works again
    static constexpr float minEscapeGap = 0.6f;   // in which a second press is no news

    template <class T> void Add(T* handler) { escapeList.push_back(handler); }
    template <class T> void Remove(T* handler) { RemoveFirst(handler); }

    void Disable();
    void Enable();
    /// For minEscapeGap from now on the key doesn't count.
    void RegisterEscape();
    /// Whether the key is pressed and counts now; a yes begins a new gap.
    bool IsEscape();

    void OnEnabled() override { RegisterEscape(); }
    void OnPause(bool paused) override;
    void OnStep() override;

private:
    void RemoveFirst(const IEscape* handler);

    std::vector<Ref<IEscape>> escapeList; // the oldest first
    bool isEnabled = true;
    double blockTillTime = 0; // of real time
};

/// Keeps the back key from everything below while it is enabled: for pop-ups that want an answer.
class DisableZibEscape : public Component, public IEscape {
public:
    void Escaped() override {}
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace orbrush
