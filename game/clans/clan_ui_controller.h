#pragma once

#include "engine/object/ref.h"

#include <functional>
#include <string>

namespace orbrush {

class Object;
struct ClanInfo;

/// Opens the screens of clans, and leads from one to the next. Their templates are those of the bundle
/// "clan". The chat lies on the map's event page, below its tabs; all others are pop-ups over it.
class ClanUIController {
public:
    /// Tells what is missing, or opens the chat, the finder or the tutorial.
    static void Open();

    // --- The way in
    static void ShowTutorial();      // points at the page with the button
    static void TapOnTutorial();     // which leads on to this one
    static void ShowTutorialPopup(); // that introduces clans
    static void HideTutorialPopup();
    static bool IsTutorialOpen();
    static void ShowNoInternetPopup();
    static void HideNoInternetPopup();
    static void ShowMessagePopup(const std::string& text);
    static void HideMessagePopup();

    // --- Kept, so that they come back as they were
    static void ShowChatUI(); // on the event page
    static void HideChatUI();
    static void ShowClanOptionsUI(); // the finder, on its join tab when it was hidden before
    static void HideClanOptionsUI();
    static void RenewClans(); // that the finder shows

    // --- Made anew once they were closed
    static void ShowClanInfoUI(const ClanInfo& clanInfo);
    static void ShowClanEditPopUp(const ClanInfo& myClanInfo);
    static void ShowClanLeavePopUp(int totalPlayersInClan);
    static void ShowClanIconSelectPopUp(std::function<void(int iconId)> clanIconSelected);

    static void OnClanCreatedSuccessfully(const ClanInfo& mClanInfo);

    // --- For those who open them
    /// See PopUps. None while there is no map.
    static Ref<Object> ShowPopUp(const std::string& name);
    /// None when it isn't open.
    static Ref<Object> FindOpen(const std::string& name);
};

} // namespace orbrush
