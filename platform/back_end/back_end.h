#pragma once

#include "engine/motion/tween.h"

#include <functional>
#include <string>

namespace orbrush {

/// The platform behind reports and settings from afar. It has to look whether it can be used on this device
/// before anything of it is. This one stands on the device itself, so it always can, unless a test says
/// otherwise. Reached by App().Service<BackEnd>().
struct BackEnd {
    enum class Status { Available, Missing, Disabled };
    Status status = Status::Available;
    float seconds = 0.1f; // that it needs to find out
    std::string appName = "orbrush";

    void CheckDependencies(std::function<void(Status)> done) const {
        Tween().After(seconds, [status = status, done = std::move(done)] { done(status); }).SetRealTime();
    }
};

} // namespace orbrush
