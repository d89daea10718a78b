#pragma once

#include "engine/object/object.h"

namespace orbrush {

class ScrollView;

/// Shows a copy of the player's own row at the lower edge of a list while the row itself lies further down.
class ScrollRectClamp final : public Component {
public:
    Ref<Object> Content;
    Ref<Object> Reference; // a row: as high as all of them
    Ref<Object> ScrollViewPort;
    Ref<Object> ClampedButton; // the copy
    Ref<ScrollView> ClampingScrollRect;
    int Rank = 0; // the row's place in the list
    float spacing = 30, topGap = 73;
    bool CanClamp = true;

    void CheckClamping();

    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void OnScroll(Vec2) { CheckClamping(); }

    float ReferenceHeight = 0;
    float NumberOfitems = 0; // rows that are seen at once
};

} // namespace orbrush
