#include "tools/driver/gallery/widget_pages.h"

#include "engine/draw/pictures.h"
#include "engine/draw/text.h"
#include "engine/motion/particles/particles.h"
#include "engine/motion/tween.h"
#include "game/level/hud/particle_attractor.h"
#include "game/spare/ui/motion/followers.h"
#include "game/ui/touch/scroll_rect.h"
#include "game/ui/touch/scrollable_items.h"
#include "game/ui/touch/touch_scroller.h"
#include "game/ui/tweens/waypoint_tween.h"
#include "game/ui/widgets/countdown_timer.h"
#include "game/ui/widgets/lucky_wheel.h"
#include "game/ui/widgets/progress_bars.h"

namespace orbrush {
namespace {

const ComponentName<PrizeWheelPage> PRIZE_WHEEL_PAGE("PrizeWheelPage");
const ComponentName<ListsPage> LISTS_PAGE("ListsPage");
const ComponentName<TouchScrollerPage> TOUCH_SCROLLER_PAGE("TouchScrollerPage");
const ComponentName<FlyingPointsPage> FLYING_POINTS_PAGE("FlyingPointsPage");
const ComponentName<ProgressPage> PROGRESS_PAGE("ProgressPage");
const ComponentName<ChasePage> CHASE_PAGE("ChasePage");

} // namespace

void PrizeWheelPage::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, PrizeWheelPage, wheel, message);
    members.Add("prizes", &PrizeWheelPage::prizes);
    members.Operation("Spin", &PrizeWheelPage::Spin);
}

void PrizeWheelPage::Prepare() {
    wheel->Initialize(
        App().random.Range(0, LuckyWheel::MAX_PRIZES), nullptr, [this] { Say("Round and round ..."); },
        [this](int segment) {
            Say(prizes[size_t(segment)] + "!");
            App().templates.Make("effects/Confetti", &GetObject());
            Delay(1, [this] { Prepare(); });
        });
}

void PrizeWheelPage::Spin() {
    if (wheel->CanSpin)
        wheel->SpinWithOutTap();
}

void PrizeWheelPage::Say(const std::string& words) {
    message->GetBelow<Text>()->SetText(words);
}

void ListsPage::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, ListsPage, list, swiped);
    members.Operation("Swiped", &ListsPage::Swiped);
}

void ListsPage::OnStarted() {
    const char* names[] = {"Juniper", "Barnaby", "Clementine", "Otis",   "Marigold", "Pip",
                           "Hazel",   "Rufus",   "You",        "Willow", "Bramble",  "Sorrel"};
    const char* icons[] = {"icons/bear", "icons/rabbit", "icons/bird", "icons/fox"};
    std::vector<ScrollableItem> rows;
    for (const char* name : names) {
        const size_t place = rows.size();
        const bool isPlayer = std::string(name) == "You";
        rows.push_back({App().pictures->Find(isPlayer ? "icons/fox" : icons[place % 3]),
                        std::to_string(place + 1) + ". " + name, false, isPlayer});
    }
    list->Show(rows);
}

void ListsPage::Swiped(SwipeDirection direction) {
    swiped->SetText("On to what lies " + std::string(direction == SwipeDirection::Left    ? "left"
                                                     : direction == SwipeDirection::Right ? "right"
                                                                                          : "there"));
}

void TouchScrollerPage::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, TouchScrollerPage, scroller, strip);
}

void TouchScrollerPage::OnEnabled() {
    TouchScroller::Enable(true);
}
void TouchScrollerPage::OnDisabled() {
    TouchScroller::Enable(false);
}

void TouchScrollerPage::OnLateStep() {
    const float pixels = App().ScreenSize().x / 720; // to a unit of the canvas
    const float room = strip->LocalRect().height - strip->GetParent()->LocalRect().height;
    scroller->scrollPosition.y = Clamp(scroller->scrollPosition.y, 0, room * pixels);
    strip->SetAnchoredPosition({0, -scroller->scrollPosition.y / pixels});
}

void FlyingPointsPage::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, FlyingPointsPage, spawner, score, light);
    members.Operation("Throw", &FlyingPointsPage::Throw);
}

void FlyingPointsPage::Throw(std::string from) {
    const Ref<ParticleAttractorLinear> attractor = spawner->GetParticleAttractor();
    if (!attractor)
        return; // all are under way
    attractor->GetObject().SetPosition(GetObject().FindBelow(from)->Position());
    attractor->StartParticleAttractor(&score->GetObject());
    Delay(0.8f, [this] {
        score->SetText(std::to_string(points += 50));
        light->Play();
    });
}

void ProgressPage::Describe(Members& members) {
    Component::Describe(members);
    members.Add("countdown", &ProgressPage::countdown).Required();
    members.Add("bars", &ProgressPage::bars);
    members.Add("thrown", &ProgressPage::thrown).Required();
    members.Operation("Start", &ProgressPage::Start);
}

void ProgressPage::Start() {
    countdown->StartTimer(10, [this] { Delay(1, [this] { Start(); }); });
    Tween(this).Value(0.0f, 1.0f, 6, [this](float part) {
        for (const Ref<ProgressBarValue>& bar : bars)
            bar->SetCurValue(part);
    });
    thrown->GetObject().SetActive(true);
    thrown->Tween(false);
}

void ChasePage::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, ChasePage, chaser, target, home);
    members.Operation("Chase", &ChasePage::Chase);
}

void ChasePage::Chase() {
    chaser->GetObject().SetPosition(home->Position());
    chaser->Chase(target, 1.5f, [this] { App().templates.Make("effects/StarBurst", target.Get()); });
}

} // namespace orbrush
