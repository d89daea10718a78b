#pragma once

#include "engine/object/component.h"

namespace orbrush {

class Image;
class ZibText;

/// The player's own strip: face in its frame, name, flag and stars. It follows every change by itself. Its
/// template is "players/PlayerInfo".
class PlayerInfo final : public Component {
public:
    Ref<ZibText> nameTxt, starsTxt; // no stars where others than all of them are meant
    Ref<Image> flagIcon;
    Ref<ZibText> CountryName; // its code, where there is room beside the flag
    Ref<Object> face;         // where new faces and frames fly to while it is seen

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void ShowName(const std::string& name);
    void ShowFlag(const std::string& country);
    void Cheer(int);
};

} // namespace orbrush
