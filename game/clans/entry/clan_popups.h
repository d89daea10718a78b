#pragma once

#include "engine/object/component.h"

#include <string>

namespace orbrush {

class ZibText;

/// Introduces clans: first a pointer to their page, then a few words and the way in.
class ClanTutorialPopup final : public Component {
public:
    Ref<Object> pointer; // at the tab of that page

    void TapOnTutorial();
    void JoinClan();
    void Later(); // the player finds the way by himself

    void OnStep() override;
    static void Describe(Members& members);
};

/// Tells why there are no clans yet.
class ClanMessageInfoPopup final : public Component {
public:
    Ref<ZibText> ClanMessagePopupText;

    void UpdateMessage(const std::string& message);
    void PlayLevel();
    void Close();
    static void Describe(Members& members);
};

/// Tells that there is no network. The player may think otherwise; when it returns, the clans open by
/// themselves.
class ClanNoInternetPopup final : public Component {
public:
    void Retry();

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void OnOnline();
};

} // namespace orbrush
