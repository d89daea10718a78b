#pragma once

#include "engine/app/application.h"
#include "engine/reflect/describe.h"

#include <string>

namespace orbrush {

enum class AndroidNotificationType { Text, Picture, FullBg };
EnumNames NamesOf(AndroidNotificationType);

/// Of what a notification reminds, for the makers' reports.
struct NotifAnalyticsData {
    std::string Source, Target, EventName, MessageId;
    static void Describe(Members& members);
};

/// A notification before it is scheduled.
struct NotificationMessage {
    std::string Title, Message;
    std::string Language; // of the texts, by its own name
    int PendingSeconds = 0;
    std::string SmallIconName, BigIconName, LargeBannerName; // pictures of resources/art/notifications
    AndroidNotificationType NotificationType{};
    DateTime ShowingTime; // by the device's clock
    int BuilderId = 0;    // by which the desktop knows it
    NotifAnalyticsData anayticsData;

    NotificationMessage(std::string title, std::string message, int pendingSeconds)
        : Title(std::move(title)), Message(std::move(message)), PendingSeconds(pendingSeconds),
          ShowingTime(App().DeviceTime() + TimeSpan::FromSeconds(pendingSeconds)) {}
};

} // namespace orbrush
