#pragma once

#include "engine/draw/material.h"
#include "game/gifts/local_gift_widget.h"

namespace orbrush {

class ClipPlayer;
class Text;
class ZibDialogUI;

/// Another look for the gift for playing on: no video shortens the wait, and how many coins there are depends
/// on what the player has bought. The map has LocalGiftUI; a screen of its own can have this one, by the
/// template "gifts/LocalGiftPro".
class LocalGiftUIPro final : public LocalGiftWidget {
public:
    // --- Set in the template
    Ref<Text> timerText;
    Ref<ClipPlayer> anim;   // while it is ready
    Ref<Object> rotatingBG; // likewise

    void ButtonClicked() override;
    GiftReward GiveSelectedGift(size_t selected) override;

    void OnStarted() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    int GetMyQuantity(GiftType type) const override;
    void ShowReady(bool on);
    Ref<ZibDialogUI> countdown; // that was opened last
};

} // namespace orbrush
