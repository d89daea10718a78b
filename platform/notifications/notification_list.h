#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace orbrush {

class Members;

/// What the player is told at a later time.
struct Notification {
    std::string title, text;
    std::string smallIcon, largeIcon; // pictures of resources/art/notifications
    double fireTime = 0;              // seconds since 1970, by the game's clock
    std::string channel;

    int id = 0;
    int64_t shownAs = 0; // by the desktop (shownBy); 0 while it waits
    static void Describe(Members& members);
};

/// The notifications that wait or are seen. The game and the program that shows them share it in a file.
struct NotificationList {
    int lastId = 0;
    int opened = 0;          // the one that the player has pressed, until the game has heard of it
    double clockIsAhead = 0; // seconds: of the machine's own clock, when a tester has moved the game's
    std::string shownBy;     // the desktop's notifications, as long as they run
    std::vector<Notification> all;

    Notification* Find(int id);
    void Remove(int id);
    /// When the next one that waits is due by the machine's clock, in seconds since 1970; endless without
    /// any.
    double NextDue() const;
    double DueTime(const Notification& each) const { return each.fireTime - clockIsAhead; }

    /// What the jump has passed is due now: it isn't late, and not to be dropped.
    void JumpTo(double newClockIsAhead, double machineTime);

    static void Describe(Members& members);
};

class NotificationFile {
public:
    /// In the folder of saves.
    explicit NotificationFile(std::string folder) : folder(std::move(folder)) {}

    /// An empty list where there is none yet.
    NotificationList Read() const;
    /// Nobody else changes it meanwhile. Throws when it can't be written.
    void Change(const std::function<void(NotificationList&)>& change) const;

private:
    std::string folder;
};

} // namespace orbrush
