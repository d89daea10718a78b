#pragma once

#include "engine/object/component.h"

#include <string>
#include <vector>

namespace orbrush {

class Image;
enum class ThemeCode;

/// What floats before the clouds while one scene follows another: bubbles, or what belongs to the season. Its
/// pictures are given by name, as they are loaded when their season comes.
class TransitionHandler final : public Component {
public:
    std::vector<Ref<Image>> flakes;
    std::vector<std::string> regularNames, christmasNames, valenTinesNames, easterNames, halloweenNames;

    void Dress();

    void OnStarted() override;
    static void Describe(Members& members);

private:
    const std::vector<std::string>& NamesFor(ThemeCode season) const;
};

} // namespace orbrush
