#pragma once

#include "engine/object/event.h"
#include "engine/object/object.h"

namespace orbrush {

/// A card that is on or off, with a group of objects for each.
class CustomToggle : public Component {
public:
    Event<bool> toggleDelegate;
    bool toggleState = false;
    Ref<Object> OnGroup, OffGroup;

    void SetToggle(bool enable, bool invokeDelegate);
    void SetToggle(bool enable) { SetToggle(enable, true); }
    void Flip() { SetToggle(!toggleState); }

    static void Describe(Members& members);
};

} // namespace orbrush
