#pragma once

namespace orbrush {

/// A switch that stays as the tester left it, also over the end of the game. It reads as off for everybody
/// who isn't a tester, or isn't any more.
class TesterSwitch {
public:
    explicit constexpr TesterSwitch(const char* key) : key(key) {}
    bool operator()() const;
    void Set(bool on) const;

private:
    const char* key;
};

} // namespace orbrush
