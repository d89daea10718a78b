#pragma once

#include "game/core/updater.h"
#include "game/ui/input/button.h"

namespace orbrush {

class ZibText;

/// Stands on the gift page while no video can be offered, and tells why.
class WaitingGift final : public ZibUpdater {
public:
    Ref<ZibText> words;
    Ref<Object> present;
    Ref<Object> consent; // a button in its place, for who has declined advertisements and thinks again

    void ZibUpdate() override;
    void AskForConsent();

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    static std::string Reason();
};

} // namespace orbrush
