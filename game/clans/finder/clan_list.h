#pragma once

#include "engine/object/component.h"

#include <functional>
#include <vector>

namespace orbrush {

class ClanJoinRowUI;
struct ClanInfo;

/// Clans to choose from, below each other. Until there are some, it says what it waits for.
class ClanList final : public Component {
public:
    Ref<ClanJoinRowUI> itemRef; // copied for each
    Ref<Object> wait;           // while the service is asked
    Ref<Object> lost;           // is the answer: a way to ask again
    Ref<Object> nothing;        // was found; none where there are always some

    using TakeClans = std::function<void(const std::vector<ClanInfo>&)>;
    /// Takes away what it shows, and gives back who takes the next ones, unless the page was closed
    /// meanwhile.
    TakeClans Wait();
    bool IsWaiting() const;
    void DeletePreviousResult();
    bool IsEmpty() const { return rows.empty(); }

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void OnClanResponse(bool success) { isLost = !success; }
    void AddClansToScroll(const std::vector<ClanInfo>& clans);

    std::vector<Ref<Object>> rows;
    bool isLost = false; // the last answer
};

} // namespace orbrush
