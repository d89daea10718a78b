#include "game/board/view/bubble_holder.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/pictures.h"
#include "game/board/bubble.h"
#include "game/board/bubble_item.h"
#include "game/core/store/json_convert.h"
#include "game/progress/global_data.h"
#include "game/services/reports/analytics.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<BubbleHolder> BUBBLE_HOLDER("BubbleHolder");

constexpr int BURNING_LOOK = 1000;
constexpr int ARMED_BIRD = 99; // in place of what the bubble holds: a caged bird that waits for its fight

int BumperLook(float reboundAngle) {
    return reboundAngle == 0   ? BumperIds::FLAT
           : reboundAngle < 90 ? BumperIds::TO_THE_LEFT
                               : BumperIds::TO_THE_RIGHT;
}

} // namespace

void BubbleHolder::Collectibles::Describe(Members& m) {
    m.Add("Heart", &Collectibles::Heart);
    m.Add("Hexagon", &Collectibles::Hexagon);
    m.Add("Moon", &Collectibles::Moon);
    m.Add("Drizzle", &Collectibles::Drizzle);
    m.Add("Leaf", &Collectibles::Leaf);
    m.Add("Prism", &Collectibles::Prism);
}

void BubbleHolder::Drawing::Describe(Members& m) {
    m.Add("frames", &Drawing::frames);
    m.Add("touched", &Drawing::touched);
    m.Add("rate", &Drawing::rate);
    m.Add("item", &Drawing::item);
    m.Add("over", &Drawing::over);
    m.Add("collected", &Drawing::collected);
}

void BubbleHolder::Sets::Describe(Members& m) {
    m.Add("normalBubbleSprites", &Sets::normalBubbleSprites);
    m.Add("BlankBubbleSprites", &Sets::BlankBubbleSprites);
    m.Add("BubbleHighlightSprites", &Sets::BubbleHighlightSprites);
    m.Add("DoubleBubbleSprites", &Sets::DoubleBubbleSprites);
    m.Add("Transparent", &Sets::Transparent);
    m.Add("CollectibleSprites", &Sets::CollectibleSprites);
    m.Add("CollectiblesInBubbles", &Sets::CollectiblesInBubbles);
    m.Add("kinds", &Sets::kinds);
    m.Add("contents", &Sets::contents);
}

void BubbleHolder::Init() {
    if (auto read = ZibJsonConvert::ReadResource<Sets>("settings/bubbles.json"))
        sets = *std::move(read);
    sets.contents[ARMED_BIRD] = sets.contents[BubbleSpecialIds::RESCUE_BIRD];
    sets.contents[ARMED_BIRD].item = "item_helmet";
}

const char* BubbleHolder::ColorName(int color) {
    static constexpr const char* NAMES[] = {"yellow", "orange", "green", "blue", "red", "purple", "pink"};
    return NAMES[std::clamp(color, 1, 7) - 1];
}

const BubbleLook& BubbleHolder::LookOf(const Bubble& bubble, bool lit) {
    if (bubble.ID == BubbleIds::BUMPER_BUBBLE)
        return Look(false, BumperLook(bubble.reboundAngle), 0);
    if (!IsColor(bubble.ID))
        return Look(false, bubble.ID, 0);
    const bool isFreed = (bubble.special == BubbleSpecialIds::FROSTY_BUBBLE && !bubble.isFreezed) ||
                         (bubble.special == BubbleSpecialIds::ChainBubble && bubble.chainCount < 1) ||
                         bubble.special == DoubleWith(bubble.ID);
    const bool willFight = bubble.special == BubbleSpecialIds::RESCUE_BIRD && GlobalData::IsDragonLevel();
    return Look(true, bubble.ID, isFreed ? 0 : willFight ? ARMED_BIRD : bubble.special, lit);
}

/// What a feature has brought along itself.
void BubbleHolder::TakeOwnItem(int content) {
    const std::string picture = BubbleItem::PictureOf(content);
    if (!picture.empty())
        sets.contents[content] = {
            .frames = {"clear_{colour}"}, .touched = {}, .item = picture, .over = "", .collected = picture};
}

Picture BubbleHolder::CollectedPicture(int content) {
    TakeOwnItem(content);
    const auto drawing = sets.contents.find(content);
    return drawing == sets.contents.end() ? Picture() : App().pictures->Find(drawing->second.collected);
}

const BubbleLook& BubbleHolder::Burning() {
    return Look(false, BURNING_LOOK, 0);
}

const BubbleLook& BubbleHolder::LookOf(int bubbleId) {
    Bubble bubble;
    bubble.SetBubbleColor(bubbleId);
    return LookOf(bubble);
}

BubbleLook& BubbleHolder::Look(bool hasColor, int kind, int content, bool lit) {
    const int key = hasColor ? (lit ? 10000 : 0) + kind + 100 * (content + 1) : -kind;
    if (auto known = looks.find(key); known != looks.end())
        return known->second;
    if (hasColor)
        TakeOwnItem(content);
    const std::map<int, Drawing>& drawings = hasColor ? sets.contents : sets.kinds;
    auto drawing = drawings.find(hasColor ? content : kind);
    if (drawing == drawings.end()) {
        LogOnce(LogLevel::Error, "settings/bubbles.json has no picture for " +
                                     std::string(hasColor ? "content " : "kind ") +
                                     std::to_string(hasColor ? content : kind));
        if (hasColor)
            ZibFirebaseAnalytics::SendMissingBubble(GlobalData::Level(), content);
        drawing = sets.contents.find(0);
    }
    BubbleLook look;
    if (drawing != sets.contents.end())
        look = Draw(drawing->second, kind, lit);
    if (look.frames.empty())
        look.frames.push_back(App().pictures->Placeholder());
    return looks[key] = std::move(look);
}

BubbleLook BubbleHolder::Draw(const Drawing& drawing, int color, bool lit) const {
    auto find = [&](const std::string& name) {
        if (name.empty())
            return Picture();
        const std::string path = name.find('/') == name.npos ? "bubbles/" + name : name;
        return App().pictures->Find(Replace(path, "{colour}", ColorName(color)));
    };
    BubbleLook look;
    for (const std::string& frame : drawing.frames) {
        const bool hasBright =
            lit && (frame == "{colour}" || frame == "blank_{colour}" || frame == "carrier_{colour}");
        look.frames.push_back(find(hasBright ? "bright_" + frame : frame));
    }
    for (const std::string& frame : drawing.touched)
        look.touched.push_back(find(frame));
    look.rate = drawing.rate;
    look.item = find(drawing.item);
    look.over = find(drawing.over);
    return look;
}

void BubbleHolder::SetCollectible(const Picture& picture) {
    for (int color = 1; color <= 6; ++color)
        for (const bool isLit : {false, true})
            Look(true, color, BubbleSpecialIds::COLLECTIBLE, isLit).item = picture;
}

} // namespace orbrush
