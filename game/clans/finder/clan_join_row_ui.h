#pragma once

#include "engine/object/component.h"
#include "game/clans/clan_records.h"

namespace orbrush {

class Image;
class ZibText;

/// A clan that one may join: a touch opens its page.
class ClanJoinRowUI final : public Component {
public:
    Ref<Image> ground, clanIcon;
    Ref<ZibText> clanName, clanCapacity;

    void SetData(const ClanInfo& clanInfo);
    void ShowClanDetailsUI();
    static void Describe(Members& members);

private:
    ClanInfo mClanInfo;
};

} // namespace orbrush
