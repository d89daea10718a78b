#include "game/map/tell_of_lock.h"

#include "engine/motion/animator/clip_player.h"
#include "engine/object/object.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

void TellOfLock(Object& thing) {
    constexpr float READING_TIME = 1.5f; // seconds
    Ref<ClipPlayer> player = thing.Get<ClipPlayer>();
    if (!player) {
        player = &thing.Add<ClipPlayer>();
        player->playWhenShown = false;
    }
    player->Play("shake");
    if (BaseManager::HasInstance())
        BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxUI.locked, 1);
    if (!ZibToast::Instance()->IsVisible())
        ZibToast::Instance()->ShowZib(TextStrings::Get(rowIds::ID_UNLOCK_TEXT_1), READING_TIME);
}

} // namespace orbrush
