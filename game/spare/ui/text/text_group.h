#pragma once

#include "game/core/singleton.h"
#include "game/ui/text/zib_text.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush {

/// Texts of one group, wherever they stand, are written in the largest size that fits each of them. For texts
/// below one object, fitGroup of `Text` does the same.
class TextGroup : public ZibUpdater {
public:
    std::string groupName = "Default";

    void Refresh() { refreshPending = true; }

    TextGroup() { SetUpdateConfig(0, true); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnRectChanged() override { Refresh(); }
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    Ref<ZibText> zibText;
    bool refreshPending = false;
};

/// Gives each group its size, once a frame at most.
class TextGroupGlobal : public ZibSingleton<TextGroupGlobal> {
public:
    static constexpr int MAX_FONT_SIZE = 100; // texts that fit in it keep their own size

    void Register(const std::string& groupName, Ref<ZibText> text);
    void DeRegister(const std::string& groupName, Ref<ZibText> text);
    void QueueRefresh() { refreshPending = true; }

    void OnStep() override;

private:
    static void FitAll(const std::vector<Ref<ZibText>>& group);

    std::map<std::string, std::vector<Ref<ZibText>>> dict;
    bool refreshPending = false;
};

} // namespace orbrush
