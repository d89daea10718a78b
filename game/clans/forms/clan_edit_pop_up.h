#pragma once

#include "engine/object/component.h"

namespace orbrush {

class ClanForm;
struct ClanInfo;

/// What the leaders of a clan change about it.
class ClanEditPopUp final : public Component {
public:
    Ref<ClanForm> form;

    void Show(const ClanInfo& mClanInfo);
    /// All pages show the change at once, and take it back when the service refuses it.
    void saveButtonClicked();
    void Close();
    static void Describe(Members& members);
};

} // namespace orbrush
