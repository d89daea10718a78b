#pragma once

#include "engine/object/component.h"

namespace orbrush {

class ClanList;

/// The finder's first tab: clans that the service suggests.
class ClanPickerUI final : public Component {
public:
    Ref<ClanList> list;

    /// Only while there are none.
    void FetchClans();

    void OnEnabled() override { FetchClans(); }
    static void Describe(Members& members);
};

} // namespace orbrush
