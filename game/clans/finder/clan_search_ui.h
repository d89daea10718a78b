#pragma once

#include "engine/object/component.h"

namespace orbrush {

class ClanList;
class InputField;

/// The finder's second tab: clans by a part of their name.
class ClanSearchUI final : public Component {
public:
    Ref<::orbrush::InputField> InputField;
    Ref<ClanList> list;
    Ref<Object> hint; // what this tab is for, before the first search

    /// One search at a time; an empty field finds nothing.
    void OnSearchClick();
    void DeletePreviousResult();
    static void Describe(Members& members);
};

} // namespace orbrush
