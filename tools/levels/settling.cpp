/*
 * Rearranges levels by simulated annealing, so that worlds show their moods and similar levels
 * stay apart. Each level of the logbook becomes a guest under its old number, and two tables that
 * mirror each other tell which guest is at which level. Random pairs from the same group are
 * exchanged, the cost around both places is compared, and an exchange that doesn't pay is mostly
 * undone while the heat falls. What comes out is a map from a level to the old number of its new
 * guest, which is then handed on to be carried out.
 */
#include "tools/levels/settling.h"

#include "engine/base/random.h"
#include "tools/levels/checking.h"
#include "tools/levels/exchange.h"
#include "tools/levels/files.h"
#include "tools/levels/hand_drawn.h"
#include "tools/levels/limits.h"
#include "tools/levels/logbook.h"
#include "tools/levels/pieces.h"
#include "tools/levels/proof.h"
#include "tools/levels/texture.h"
#include "tools/levels/worlds.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

// Not 0, which is the number of the first idea. The first lessons keep it, as they are never met.
constexpr int NOBODY = -1;

/// What matters of a level when it looks for a place.
struct Guest {
    int idea = NOBODY;   // its number in the list of all
    int family = NOBODY; // the first one that looks like it
    Effort effort = Effort::EASY;
    int firstLevel = 1;       // from which on the players know its pieces
    bool isFeast = false;     // enough falls for one ...
    bool isEnd = false;       // ... and it is hard enough for the end of a world, too
    bool isUsual = false;     // it fits any other place
    bool isFree = false;      // may move
    bool isDrawnAnew = false; // when the maker is run next, whatever it is now
    Appearance appearance;
    std::vector<int> alike; // that must be a month away
};

/// Changes places at random: always for the better, and at first for the worse, too.
class Settling {
public:
    // The tables have LEVELS + 1 slots, so that level numbers, which start at 1, serve as indices.
    explicit Settling(const Options& options)
        : options(options), files(options.resources), logbook(options.sources + "/logbook.csv"),
          worlds(ReadWorlds(options.sources)), random(uint64_t(options.seed)), guests(LEVELS + 1),
          levelOf(LEVELS + 1), guestAt(LEVELS + 1), near((LEVELS + 1) * (LEVELS + 1), UNKNOWN) {
        const HandDrawn byHand = ReadHandDrawn(options.sources);
        const std::set<int> unsound = FindUnsound(options, files, logbook, ReadPointRules(files));
        // The first lessons get a place but are not met, so they stay unfree. A level without an
        // entry keeps guest 0, which Run() leaves out.
        for (const auto& [level, entry] : logbook.Entries()) {
            levelOf[size_t(level)] = guestAt[size_t(level)] = level;
            if (level > FIRST_LESSONS)
                Meet(level, entry, byHand.ideas.contains(level), unsound.contains(level));
        }
        // Needs the appearances from Meet(), so it comes after that loop. Each pair is compared
        // once and noted on both sides.
        for (auto one = logbook.Entries().upper_bound(FIRST_LESSONS); one != logbook.Entries().end(); ++one)
            for (auto other = std::next(one); other != logbook.Entries().end(); ++other) {
                Guest &a = guests[size_t(one->first)], &b = guests[size_t(other->first)];
                if (!WhatRepeats(a.appearance, b.appearance, MONTH).empty()) {
                    a.alike.push_back(other->first);
                    b.alike.push_back(one->first);
                }
            }
    }

    std::map<int, int> Run() {
        // The Reach is compared by its address. As guests only move within their group, each place
        // keeps its effort and each guest its part of the journey.
        std::map<std::pair<Effort, const Reach*>, std::vector<int>> groups; // who may change places
        for (int level = 1; level <= LEVELS; ++level)
            if (guests[size_t(level)].isFree && options.Wants(level))
                groups[{guests[size_t(level)].effort, &ReachOf(level)}].push_back(level);
        constexpr int ROUNDS = 1200; // for each level
        for (int round = 0; round < ROUNDS; ++round) {
            // Falls from 1.5 over about 0.21 at round 600 to nearly 0.03 at the end.
            const float heat = 1.5f * std::pow(0.02f, float(round) / ROUNDS);
            for (auto& [kind, places] : groups)
                for (int place : places)
                    TryExchange(place, places[size_t(random.Range(0, int(places.size())))], heat);
        }
        std::map<int, int> sources;
        // An entry of 7 with 30 means that level 7 gets what was level 30. Levels that keep their
        // guest are left out.
        for (int level = 1; level <= LEVELS; ++level)
            if (guestAt[size_t(level)] && guestAt[size_t(level)] != level)
                sources[level] = guestAt[size_t(level)];
        return sources;
    }

private:
    static constexpr int MONTH = 200, WEEKS = 36, SOON = 12; // levels, until a figure or a board may return
    // NOT_IN_WEEKS is the stricter one: it holds for 36 levels, NOT_SOON for 12. One byte each
    // keeps the table of all pairs small.
    enum Nearness : unsigned char { UNKNOWN, FAR, NOT_IN_WEEKS, NOT_SOON };

    void Meet(int level, const LogEntry& entry, bool isByHand, bool isFaulty) {
        Guest& guest = guests[size_t(level)];
        MapData mapData;
        files.ReadGrid(level, mapData);
        const Idea& idea = *FindIdea(entry.idea);
        // The number is a distance between pointers, so FindIdea() must point into the list of
        // AllIdeas(), and the entry must name an idea that is found.
        guest.idea = int(&idea - AllIdeas().data());
        guest.family =
            int(std::ranges::find_if(AllIdeas(), [&](const Idea& other) { return LookAlike(idea, other); }) -
                AllIdeas().begin());
        guest.effort = entry.effort;
        guest.appearance = AppearanceOf(mapData);
        // Hand-drawn levels, every BOSSES-th one and those with an idea of a piece stay where they
        // are. A faulty one among them isn't treated as drawn anew either.
        guest.isFree = !isByHand && level % BOSSES != 0 && !IdeaOfPiece(level);
        guest.isDrawnAnew = isFaulty && guest.isFree;
        const Canvas canvas = CanvasOf(mapData);
        constexpr int ALL_KNOWN = FIRST_BIG_BOMB + WORLD;
        // Goes down one level at a time while the pieces are still known there. It starts no
        // higher than the guest's own level, so the old place is never too early for it.
        for (guest.firstLevel = std::min(level, ALL_KNOWN);
             guest.firstLevel > idea.firstLevel && KnowsPieces(canvas, guest.firstLevel - 1, idea);)
            --guest.firstLevel;
        // A sample place past ALL_KNOWN, in the middle of a world. Were WORLD 20 and ALL_KNOWN
        // 130, it would be 120 + 30 = 150, and the end tried below 160. The limits are tried at
        // three such places here, not at each exchange.
        constexpr int FEAST = ALL_KNOWN / WORLD * WORLD + WORLD * 3 / 2;
        const auto isSound = [&, proof = idea.proof](int there) {
            return BrokenLimits(there, proof, entry.factor, entry.figures, entry.row).empty();
        };
        guest.isFeast = isSound(FEAST) && FallsFar(idea);
        guest.isEnd = isSound(FEAST + WORLD / 2) && !IsTooEasyForEnd(level, entry.figures.average);
        guest.isUsual = isSound(FEAST + 1);
    }

    // Takes guests, not levels. Their appearances don't change after the constructor, so an answer
    // stays right wherever they move. The smaller number comes first, so (9, 4) and (4, 9) share
    // one slot.
    Nearness NearnessOf(int a, int b) {
        unsigned char& known = near[size_t(std::min(a, b) * (LEVELS + 1) + std::max(a, b))];
        if (known == UNKNOWN) {
            const Appearance &one = guests[size_t(a)].appearance, &other = guests[size_t(b)].appearance;
            // The longer span is tried first, since a repeat that must wait 36 levels also covers
            // the 12.
            known = !WhatRepeats(one, other, WEEKS).empty()  ? NOT_IN_WEEKS
                    : !WhatRepeats(one, other, SOON).empty() ? NOT_SOON
                                                             : FAR;
        }
        return Nearness(known);
    }

    /// What is wrong with a level's place beside its neighbours.
    float Trouble(int level) {
        const int own = guestAt[size_t(level)];
        const Guest& guest = guests[size_t(own)];
        constexpr float TO_DRAW_AN_END = 8; // which is hard
        // Its present board will go, so neither its pieces nor its likeness to others count.
        if (guest.isDrawnAnew)
            return IsEndOfWorld(level) ? TO_DRAW_AN_END : 0;
        float trouble = 0;
        // 20 is for a place that doesn't suit the guest at all; it outweighs three repeats at 6
        // each.
        trouble += 20 * float(level < guest.firstLevel);
        if (IsEndOfWorld(level)) {
            const World& world = worlds[size_t(level / WORLD) - 1];
            const Idea& idea = AllIdeas()[size_t(guest.idea)];
            trouble += 20 * float(!guest.isEnd);
            trouble += &idea == world.lead ? 0.0f : Shows(*world.mood, idea.name) ? 3.0f : 5.0f;
        } else
            trouble += 20 * float(IsFeast(level) ? !guest.isFeast : !guest.isUsual);
        // Starts after the first lessons, whose guests have no appearance to compare.
        for (int other = std::max(FIRST_LESSONS + 1, level - WEEKS); other <= std::min(LEVELS, level + WEEKS);
             ++other) {
            const int neighbour = guestAt[size_t(other)];
            if (other == level || guests[size_t(neighbour)].isDrawnAnew)
                continue;
            // Adds to the repeat below, so one neighbour can cost 12.
            if (std::abs(other - level) <= PAUSE && guest.family == guests[size_t(neighbour)].family)
                trouble += 6;
            const Nearness nearness = NearnessOf(own, neighbour);
            trouble += 6 * float(nearness == NOT_IN_WEEKS ||
                                 (nearness == NOT_SOON && std::abs(other - level) <= SOON));
        }
        // These are guests by their old numbers, so levelOf tells where they are now. The list
        // spares a walk over 200 levels to either side.
        for (int other : guest.alike)
            trouble += 6 * float(std::abs(levelOf[size_t(other)] - level) <= MONTH &&
                                 !guests[size_t(other)].isDrawnAnew);
        return trouble;
    }

    /// How far a world is from showing its mood. What is drawn anew will help.
    float Blandness(int world) const {
        int counts[3] = {};
        float drawnAnew = 0;
        const Mood& mood = *worlds[size_t(world)].mood;
        for (int level = world * WORLD + 1; level <= std::min(LEVELS, (world + 1) * WORLD); ++level) {
            const Guest& guest = guests[size_t(guestAt[size_t(level)])];
            if (guest.isDrawnAnew)
                drawnAnew += 0.7f;
            else if (guest.idea >= 0)
                for (size_t i = 0; i < std::size(counts); ++i)
                    counts[i] += AllIdeas()[size_t(guest.idea)].name == mood.leads[i];
        }
        float shown = drawnAnew, blandness = 0;
        for (int count : counts) {
            shown += float(std::min(count, MOST_OF_ONE_IDEA));
            blandness += 4 * float(std::max(0, count - MOST_OF_ONE_IDEA));
        }
        constexpr float ENOUGH = 12;
        return blandness + std::max(0.0f, ENOUGH - shown) * 2;
    }

    // An exchange within one world can't change its blandness, so that is left out. Neighbours
    // needn't be asked, as a repeat weighs the same from either side. The 1 is taken off because a
    // world's last level is a multiple of WORLD.
    float Cost(int a, int b) {
        const int one = (a - 1) / WORLD, other = (b - 1) / WORLD;
        return Trouble(a) + Trouble(b) + (one == other ? 0 : Blandness(one) + Blandness(other));
    }

    // Keeps levelOf[guestAt[level]] == level. Done twice, it restores the old state, which
    // TryExchange() relies on.
    void Exchange(int a, int b) {
        std::swap(guestAt[size_t(a)], guestAt[size_t(b)]);
        levelOf[size_t(guestAt[size_t(a)])] = a;
        levelOf[size_t(guestAt[size_t(b)])] = b;
    }

    void TryExchange(int a, int b, float heat) {
        if (a == b)
            return;
        const float before = Cost(a, b);
        Exchange(a, b);
        const float worse = Cost(a, b) - before;
        // What is 3 worse stays with a chance of exp(-2), about 0.14, at heat 1.5, and practically
        // never at 0.03.
        if (worse > 0 && random.Unit() > std::exp(-worse / heat))
            Exchange(a, b);
    }

    const Options& options;
    LevelFiles files;
    Logbook logbook;
    std::vector<World> worlds;
    Random random;
    std::vector<Guest> guests;         // by the level that they were
    std::vector<int> levelOf, guestAt; // the one of a guest, the other of a level
    std::vector<unsigned char> near;   // a Nearness for each pair
};

} // namespace

std::map<int, int> SettleLevels(const Options& options, bool write) {
    // The Settling is gone after this line, with its own logbook and files, before the exchange
    // starts.
    const std::map<int, int> sources = Settling(options).Run();
    ExchangeLevels(options, sources, write);
    return sources;
}

} // namespace orbrush::levels
