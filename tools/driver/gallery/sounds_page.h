#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// A button for every effect, and one for each kind of music.
class SoundsPage : public Component {
public:
    Ref<Object> sample; // the button that is copied

    void PlayGroup();          // ten bubbles that pop in turn
    void PlayMusic(int scene); // that of a scene by its build index; 0 is the end of a won level
    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
