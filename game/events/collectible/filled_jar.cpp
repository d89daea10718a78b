#include "game/events/collectible/filled_jar.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/core/asset_bundle_manager.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/ui/sound/base_manager.h"

#include <array>

namespace orbrush {
namespace {

using CollectibleEvent::CollectibleIds;

const ComponentName<CollectibleJar> JAR("CollectibleJar");
const ComponentName<FilledJar> FILLED_JAR("FilledJar");

Picture Find(const std::string& prefix, CollectibleIds kind) {
    constexpr std::array KINDS = {"heart", "hexagon", "moon", "drizzle", "leaf", "prism"};
    const size_t index = size_t(kind) - size_t(CollectibleIds::Heart);
    return App().pictures->Find("events/collectible/" + prefix + KINDS[index % KINDS.size()]);
}

} // namespace

// --- The jar

void CollectibleJar::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CollectibleJar, heap, sign, cork);
}

Picture CollectibleJar::PieceOf(CollectibleIds kind) {
    return Find("", kind);
}

void CollectibleJar::Fill(CollectibleIds kind, float from, float to) {
    constexpr float SECONDS = 0.9f;
    heap->sprite = Find("heap_", kind);
    sign->sprite = PieceOf(kind);
    heap->fillAmount = from;
    if (from != to)
        Tween(heap)
            .Value(from, to, SECONDS, [this](float share) { heap->fillAmount = share; })
            .SetEase(Ease::OutCubic)
            .SetDelay(0.4f);
}

// --- The full one

void FilledJar::Describe(Members& m) {
    Component::Describe(m);
    m.Add("jar", &FilledJar::jar).Required();
}

ShowAdPopup::Wait FilledJar::Show(CollectibleIds kind, const GiftReward& gift) {
    const Ref<FilledJar> full =
        App().templates.Make("collectible/FilledJar", &*ShowAdPopup::Instance()->UIParent)->Get<FilledJar>();
    full->jar->Fill(kind, 1, 1);
    full->StartRoutine(full->TurnInto(gift));
    return [full] { return !full; };
}

Routine FilledJar::TurnInto(GiftReward gift) {
    constexpr float UNTIL_CORK = 0.6f, UNTIL_GIFT = 0.9f, SHRINK = 0.25f;
    co_await Seconds(UNTIL_CORK);
    jar->cork->SetActive(true);
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxReward.coinAdded, 1);
    co_await Seconds(UNTIL_GIFT);
    Tween(jar).Scale(0, SHRINK).SetEase(Ease::InBack);
    const Ref<Object> me = &GetObject();
    GiftManager::Instance()->GivePending(gift, jar->GetObject().Position(), [me] {
        if (me)
            me->Destroy();
    });
}

} // namespace orbrush
