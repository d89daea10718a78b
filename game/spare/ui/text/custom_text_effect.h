#pragma once

#include "engine/object/component.h"

#include <functional>
#include <string>

namespace orbrush {

class TweenMe;
class ZibText;

/// Shows a text for a while.
class CustomTextEffect : public Component {
public:
    Ref<ZibText> text;
    Ref<TweenMe> tween; // how it comes and goes
    void Show(const std::string& newText, float duration, std::function<void()> callback = nullptr);
    static void Describe(Members& members);
};

} // namespace orbrush
