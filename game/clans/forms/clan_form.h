#pragma once

#include "engine/object/component.h"
#include "game/clans/clan_records.h"

namespace orbrush {

class Image;
class InputField;
class Selectable;
class ZibText;

/// What its leaders decide about a clan: the same fields make a new one and change an old one.
class ClanForm final : public Component {
public:
    Ref<Image> clanIcon;
    Ref<InputField> clanNameInputField, clanDescriptionInputField;
    Ref<ZibText> errorMsgTxt_Name, errorMsgTxt_Description, errorMsgTxt_RequierdLevel;
    Ref<ZibText> clanTypeTxt, minimumRequiredLevelTxt;
    Ref<Selectable> _leftClanTypeBtn, _rightClanTypeBtn, _leftRequiredLevelBtn, _rightRequiredLevelBtn;

    void Fill(const ClanInfo& clan);
    /// The clan that it was filled with, as it is to be now.
    ClanInfo Read() const;
    /// Otherwise the errors stand below their fields.
    bool IsValid();
    void HideErrorMessages();

    void SetClanType(); // the other one
    void IncreaseRequiredLevel() { MoveRequiredLevel(1); }
    void DecreaseRequiredLevel() { MoveRequiredLevel(-1); }
    void ChooseClanIcon();
    void GetRandomClanName();

    static void Describe(Members& members);

private:
    void MoveRequiredLevel(int steps);
    void ShowIcon(int iconId);
    void ShowChoices();

    ClanInfo clan;
};

} // namespace orbrush
