#pragma once

#include "engine/ui/press_check.h"
#include "game/core/update_manager.h"
#include "game/ui/popup/dialog_button.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {

/// A screen with the game's own pop-ups, which are touched where they are seen.
class PopupTest : public ScreenTest {
protected:
    PopupTest() {
        ZibUpdateManager::Instance();
        TextStrings::Instance();
    }

    /// What stands in the first scene of the game: "ZibDialog", "ZibToast" ...
    template <class T> T& Place(const std::string& name) {
        return *app->templates.Make("start/" + name)->Get<T>();
    }

    void Tap(const Object& thing) {
        const PressCheck check = CanPress(thing);
        EXPECT_TRUE(check) << thing.Path() << " " << check.problem;
        ScreenTest::Tap(MiddleOf(thing));
    }
    /// The button of a dialog with that label.
    Object& Answer(const Component& dialog, const std::string& label) {
        for (const Ref<ZibDialogButton>& button : dialog.GetObject().GetAllBelow<ZibDialogButton>())
            if (button->myText->Get() == label)
                return button->GetObject();
        throw std::runtime_error("there is no answer \"" + label + "\"");
    }
};

} // namespace orbrush
