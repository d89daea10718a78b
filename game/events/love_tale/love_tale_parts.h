#pragma once

#include "engine/object/object.h"

#include <string>
#include <vector>

namespace orbrush {

class Image;
class ZibText;

/// Writes what is left of the run, beside a ZibText.
class LoveTaleClock final : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Show(const std::string& left);
};

/// A stage's levels in a row, and the gift at its end.
class LoveTaleProgress final : public Component {
public:
    enum class Next { Open, Lost, Won }; // what has become of the level after those that were done

    Ref<ZibText> title;
    std::vector<Ref<Object>> steps; // as many as the longest stage has
    Ref<Image> gift;

    /// Where the player is, or where the level was that was played last.
    void ShowNext();
    void ShowLast(Next result);
    static void Describe(Members& members);

private:
    void Show(int stage, int done, Next next);
};

} // namespace orbrush
