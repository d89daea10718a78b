#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

/// One face of the pop-up below.
class AvtaarView final : public ZibButtonInteractable {
public:
    int Id = 0; // of AvatarSetter's
    Ref<Object> Selection;

    void OnClick() override;
    static void Describe(Members& members);
};

/// Where players choose the face by which others know them. It is made anew each time.
class AvtaarSelectionPopUp final : public Component {
public:
    void OnAvtaarClick(const AvtaarView& view);
    void ClosePopUp();
    static void Describe(Members& members);

private:
    Ref<Object> selectedAvtaar; // the mark that was shown last
};

} // namespace orbrush
