#pragma once

#include "engine/object/component.h"

#include <memory>
#include <string>

namespace orbrush {

class ClipStage;

/// Plays one clip of resources/clips: `<ClipPlayer clip="bounce"/>` when shown, or when asked to.
class ClipPlayer final : public Component {
public:
    std::string clip;
    bool playWhenShown = true;
    float speed = 1;
    bool realTime = false;

    void Play() { Play(clip); }
    void Play(const std::string& name); // from its beginning
    void Stop();                        // all back to rest
    bool IsPlaying() const;

    ClipPlayer();
    ~ClipPlayer() override;
    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void PlayOther(std::string name) { Play(name); }
    std::unique_ptr<ClipStage> stage;
};

} // namespace orbrush
