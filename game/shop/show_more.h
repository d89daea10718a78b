#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

#include <functional>
#include <vector>

namespace orbrush {

/// Packs that pop in one after the other: a few at first, and all of them when the player wants to see more.
class ShopShowMorePacksItem final : public Component {
public:
    Ref<Object> vipPack, adPack; // only for whom they are meant
    std::vector<Ref<Object>> itemsToActiveOnStart, itemsToActiveOnShowMore;

    void OnShowMore() { Show(itemsToActiveOnShowMore); }

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void Show(const std::vector<Ref<Object>>& packs);
    Routine PopIn(std::vector<Ref<Object>> packs);
    RoutineHandle popping;
};

/// Goes when it was pressed.
class ShopShowMoreButton final : public Component {
public:
    void OnShowMore() { GetObject().SetActive(false); }
    static void Describe(Members& members);
};

} // namespace orbrush
