#pragma once

#include "game/ui/input/button.h"

#include <vector>

namespace orbrush {

class PassGift;

/// The free or the paid rewards of a tier. All of it is one button, which collects them or sells the pass.
class PassRewardItem final : public ZibButtonInteractable {
public:
    bool isPaid = false;
    std::vector<Ref<PassGift>> gifts; // as many as a tier can have
    Ref<Object> row;                  // that they stand in
    Ref<Object> collectBtn, collectBtnWithAd, collectedTxtBg, lockIcon;

    void SetData(int tier);
    void OnClick() override;

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void ShowGifts();
    void ShowState();
    bool IsForSale() const;
    void CollectFreeRewardWithAd();
    void Collect();

    int currentTier = 0;
};

} // namespace orbrush
