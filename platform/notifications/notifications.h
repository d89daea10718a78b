#pragma once

#include "platform/notifications/notification_list.h"

#include <map>

namespace orbrush {

struct NotificationChannel {
    std::string name, description, group; // by its id
};

/// Tells the player something at a later time, also when the game is closed. By itself it only keeps what it
/// is given, as tests and the driver want it; in a real game a small program shows it (program/main.cpp).
/// Where the desktop has no notifications, nobody sees them. Reached by App().Service<Notifications>().
class Notifications {
public:
    Notifications();
    ~Notifications();
    /// From now on the player sees them.
    void ReachDesktop();

    /// Desktops don't ask: they have a switch for each program. Tests give other answers.
    enum class Permission { Allowed = 1, Denied = 2, RequestPending = 4 };
    Permission permission = Permission::Allowed;
    int permissionRequests = 0;

    std::map<std::string, std::string> groups; // names by id
    std::map<std::string, NotificationChannel> channels;

    /// How far a tester has travelled from the device's own time: the notifications come along.
    double travelled = 0; // seconds
    /// By which they are due, in seconds since 1970.
    double Now() const;

    /// Else the player has been told that nothing is saved.
    bool CanKeep() const;
    /// Gives its id, above 0. Throws when it can't be kept.
    int Send(Notification notification);
    void Cancel(int id);
    void CancelAll();

    /// The one that the player has pressed to come here, or 0; tells it once.
    int TakeOpened();
    /// All that wait or are seen.
    std::vector<Notification> All() const { return file.Read().all; }
    const NotificationFile& File() const { return file; }

private:
    void Change(const std::function<void(NotificationList&)>& change);
    void LookAfter();
    void TellProgram();
    void StartProgram();
    void ForgetEndedPrograms();

    NotificationFile file;
    bool reachesDesktop = false, isChanged = false;
    double startedAt = -1e9, clockIsAhead = 0;
    std::vector<int> programs; // processes that may still run
};

} // namespace orbrush
