#pragma once

namespace orbrush {

/// A switch for testers. It reads as off for everybody who isn't one, or isn't any more. A feature declares
/// its own, and shows it with TesterCommands::AddSwitch.
class TesterSwitch {
public:
    enum Lasting { KEPT, UNTIL_END }; // as the tester left it, also over the end of the game, or not
    explicit constexpr TesterSwitch(const char* key, Lasting lasting = KEPT) : key(key), lasting(lasting) {}
    bool operator()() const;
    void Set(bool on) const;
    /// All that last until the end are off again.
    static void EndPassing();

private:
    const char* key;
    Lasting lasting;
};

} // namespace orbrush
