#pragma once

#include "engine/app/application.h"
#include "engine/motion/tween.h"
#include "game/core/updater.h"
#include "game/shop/sales/daily_sale.h"
#include "game/ui/text/zib_text.h"

#include <functional>

namespace orbrush {

class PlaneTweener;

/// The shop's line about the running sale, with the time that it still lasts.
class SaleFooter final : public ZibUpdater {
public:
    Ref<ZibText> text;

    static std::string GetInAppSaleMessage(const std::optional<DailySale::SaleInfo>& sale);

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);
};

/// How long the largest sale still lasts, beside an offer; empty without one.
class SaleRemainingTimeText final : public ZibText {
public:
    Ref<Object> plate; // behind the text, there with it

    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    std::optional<DailySale::SaleInfo> topSale;
};

/// The badge at a product that is on sale: its percentage counts up.
class SaleItem final : public Component {
public:
    Ref<ZibText> text;

    /// Hidden while there is nothing to tell.
    void SetSale(int percent);
    static void Describe(Members& members);

private:
    int oldValue = 0;
    TweenHandle counting;
};

/// The countdown of an offer. It goes on when the offer is closed, so the next one shows the same time.
class PackSaleFooter final : public ZibUpdater {
public:
    Ref<ZibText> saleText;
    Ref<PlaneTweener> tweenMe;

    void StartCounter();
    void ZibUpdate() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    static constexpr int MIN_MINS = 3, MAX_MINS = 10;
    struct Countdown {
        double startTime = 0, duration = 0; // seconds of real time
    };
    static Countdown& Shared() { return App().Service<Countdown>(); }

    bool isRunning = false;
};

} // namespace orbrush
