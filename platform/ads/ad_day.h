#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

/// How well advertisements go at present. All is fine unless the file ads.json in the player's folder says
/// otherwise: {"noFill": true, "loadSeconds": 20}.
struct AdDay {
    static constexpr const char* FILE_NAME = "ads.json";

    float loadSeconds = 1.5f;
    bool noFill = false;     // there is none to be had
    bool blocked = false;    // something on the device keeps them away
    bool showFails = false;  // one was loaded, but it can't be shown
    float videoSeconds = 8;  // that one has to watch
    float rewardSeconds = 0; // after its end or, above 0, after the player has left it

    bool consentFails = false; // nobody can tell whether the player has to be asked

    static AdDay Today();
    void Store() const;
    static void Describe(Members& members);
};

} // namespace orbrush
