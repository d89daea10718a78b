#pragma once

#include "engine/object/object.h"

#include <string>

namespace orbrush {

class ZibText;

/// On the screen of a lost level: a small pack of coins and boosters, with which the level begins anew. Who
/// has bought the first one is offered a larger one.
class LevelFailedPurchasePack final : public Component {
public:
    static constexpr const char* FIRST_PACK = "LevelFailedPack";
    static constexpr const char* SECOND_PACK = "LevelFailedPack2";
    static constexpr const char* Level_failed_pack_purchased = "LevelFailedPackPurchase";
    static constexpr const char* Level_failed_pack_2_purchased = "LevelFailedPack2Purchase";
    static constexpr const char* Pack2_Shown_To_User = "LevelFailedPack2ShownToUser";
    static constexpr int SECOND_PACK_SHOWS = 3; // after the first was bought

    // --- Set in the scene
    Ref<Object> powerUps;  // the whole offer
    Ref<ZibText> levelObj; // which level was lost
    Ref<ZibText> nameText, priceText, coinsTxt, colorFulTxt, fireballTxt, thunderTxt;

    const std::string& PackId() const { return packId; }
    void RestartWithHelp();
    /// The way to the map, unless a purchase goes on.
    void OnCloseBtnClick();

    void OnStarted() override;
    static void Describe(Members& members);

private:
    static std::string ChoosePack();
    void ChangeHudPosition(const std::string& productId);
    void RestartAfterPurchase(const std::string& productId);
    void OnPurchaseFailed() { purchaseInProgress = false; }

    std::string packId;
    bool purchaseInProgress = false;
};

} // namespace orbrush
