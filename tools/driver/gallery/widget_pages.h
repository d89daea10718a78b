#pragma once

#include "engine/object/object.h"

#include <string>
#include <vector>

/// What some pages of the gallery need a hand for: somebody who asks the widgets to do their work.
namespace orbrush {

class Particles;
class ParticleAttractorLinearSpawner;
class LuckyWheel;
class MoveChase;
class ScrollableItemsManager;
class Text;
class TouchScroller;
class CountdownTimer;
class _TweenPosition;
class ProgressBarValue;
enum class SwipeDirection;

/// Gives the wheel a prize, again after each spin.
class PrizeWheelPage final : public Component {
public:
    Ref<LuckyWheel> wheel;
    Ref<Object> message;
    std::vector<std::string> prizes;

    void Spin();

    void OnStarted() override { Prepare(); }
    static void Describe(Members& members);

private:
    void Prepare();
    void Say(const std::string& words);
};

/// Fills a ranking, and tells of swipes.
class ListsPage final : public Component {
public:
    Ref<ScrollableItemsManager> list;
    Ref<Text> swiped;

    void Swiped(SwipeDirection direction);

    void OnStarted() override;
    static void Describe(Members& members);
};

/// Moves a long strip by touch, and keeps it within its ends as the map's owner does.
class TouchScrollerPage final : public Component {
public:
    Ref<TouchScroller> scroller;
    Ref<Object> strip;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateStep() override;
    static void Describe(Members& members);
};

/// Lets points fly from what was touched to the score.
class FlyingPointsPage final : public Component {
public:
    Ref<ParticleAttractorLinearSpawner> spawner;
    Ref<Text> score;
    Ref<Particles> light;

    void Throw(std::string from); // an object on the page

    static void Describe(Members& members);

private:
    int points = 0;
};

/// Starts what runs only when it is asked to: countdowns, numbers, things that are thrown.
class ProgressPage final : public Component {
public:
    Ref<CountdownTimer> countdown;
    std::vector<Ref<ProgressBarValue>> bars;
    Ref<_TweenPosition> thrown;

    void Start();

    void OnStarted() override { Start(); }
    static void Describe(Members& members);
};

/// Sends something after a target that moves.
class ChasePage final : public Component {
public:
    Ref<MoveChase> chaser;
    Ref<Object> target, home;

    void Chase();
    static void Describe(Members& members);
};

} // namespace orbrush
