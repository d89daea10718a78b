#pragma once

#include "engine/base/color.h"
#include "engine/draw/picture.h"
#include "game/core/singleton.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush {

struct Bubble;

/// What a bubble looks like: pictures laid on each other, the lowest first.
struct BubbleLook {
    std::vector<Picture> frames;  // one after another
    float rate = 0;               // frames a second
    std::vector<Picture> touched; // shown once, in their place, when something hits it
    Picture item;                 // may turn on its own
    Picture over;                 // frost, a chain

    const Picture& FrameAt(float seconds) const {
        return frames[rate > 0 ? size_t(seconds * rate) % frames.size() : 0];
    }
};

/// The pictures of all bubbles, by what they are. Which these are stands in resources/settings/bubbles.json.
class BubbleHolder : public ZibSingletonSafe<BubbleHolder> {
public:
    struct Collectibles {
        Picture Heart, Hexagon, Moon, Drizzle, Leaf, Prism;
        static void Describe(Members& members);
    };
    /// A look as the file has it. "{colour}" stands for the bubble's own.
    struct Drawing {
        std::vector<std::string> frames, touched;
        float rate = 0;
        std::string item, over;
        std::string collected; // what flies to its counter when the bubble goes
        static void Describe(Members& members);
    };
    struct Sets {
        std::vector<Picture> normalBubbleSprites;    // by colour - 1, then some kinds
        std::vector<Picture> BlankBubbleSprites;     // by colour - 1, to put an item on
        std::vector<Picture> BubbleHighlightSprites; // six plain ones, then six blank ones
        std::vector<Picture> DoubleBubbleSprites;    // second halves
        Picture Transparent;
        Collectibles CollectibleSprites;
        Collectibles CollectiblesInBubbles;
        std::map<int, Drawing> kinds;    // bubbles without a colour
        std::map<int, Drawing> contents; // what a coloured one carries
        static void Describe(Members& members);
    };
    static constexpr Color BACKLIGHT_COLOR{0.5f, 0.5f, 0.5f, 0.9f};

    const Sets& Sprites() const { return sets; }
    const std::vector<Picture>& BubbleSprites() const { return sets.normalBubbleSprites; }
    /// The collectible of the event that runs, as it lies on a bubble of any colour.
    void SetCollectible(const Picture& picture);

    /// Lives as long as this. `lit` bubbles glow at their edge.
    const BubbleLook& LookOf(const Bubble& bubble, bool lit = false);
    const BubbleLook& LookOf(int bubbleId);
    /// Empty for what nobody collects.
    Picture CollectedPicture(int content);
    /// What burns looks alike.
    const BubbleLook& Burning();
    /// Of the colours 1 to 7.
    static const char* ColorName(int color);

    void Init() override;
    static void Describe(Members& members) { Component::Describe(members); }

private:
    void TakeOwnItem(int content);
    BubbleLook& Look(bool hasColor, int kind, int content, bool lit = false);
    BubbleLook Draw(const Drawing& drawing, int color, bool lit) const;

    Sets sets;
    std::map<int, BubbleLook> looks;
};

} // namespace orbrush
