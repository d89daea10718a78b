#pragma once

#include "engine/draw/picture.h"

#include <string>

namespace orbrush {

/// Where features hand over what the player wants to show others. Tells the player where it went.
class ZibSocialShareUtility {
public:
    static void ShareMedia(const std::string& message, const Picture& picture = {});
    static void SendMail(const std::string& subject, const std::string& body, const std::string& recipient);
};

} // namespace orbrush
