#!/usr/bin/env python3
"""How many coins do players have who never buy anything and watch no video?

    economy.py             a hundred days from level 1, then five levels, then the sources
    economy.py --check     only: can the average player pay for his rescues? As ./test asks

Three numbers in a row belong to the careless, the average and the good player.
"""
import random
import sys
from statistics import mean

import game_tables as game

PLAYERS = ["careless", "average", "good"]
HOURS = [0.4, 0.5, 0.75]  # a day with the game open
BOARDS = [10, 12, 20]  # levels begun in a day, won or lost

# What a board is like whose first try wins so many games: the shares of second and third tries won (4 more shots),
# of later ones (8 more), and of lost games won after all with the 9 shots of a continue. Played by orbrush-levels.
BOARD = [
    (0, 0.03, 0.1, 0.1), (0.03, 0.07, 0.16, 0.16), (0.10, 0.24, 0.41, 0.36), (0.24, 0.46, 0.64, 0.55),
    (0.43, 0.75, 0.91, 0.88), (0.72, 0.92, 0.98, 0.96), (0.92, 0.99, 1, 1), (1, 1, 1, 1),
]  # fmt: skip

DAY, WEEK, MONTH, WIN, HOUR = "day", "week", "month", "win", "hour"
PASS_SHARE = [0.07, 0.5, 0.9]  # of the season pass's free track, walked in a month


def all_alike(worth):
    return [[amount] * 3 for amount in worth]


# name, from level, for each, coins, boosters. Estimated are those that no table tells; small sources are left out.
SOURCES = [
    ("daily gift", 14, DAY, *all_alike(game.daily_gift())),
    ("scratch card", 14, WEEK, *all_alike(game.scratch_card())),
    ("daily wheel", game.unlock("SPIN_WHEEL_UNLOCK_LEVEL"), DAY, *all_alike(game.daily_wheel())),
    ("quests", game.unlock("QUEST_UNLOCK_LEVEL"), DAY, [0, 2, 10], [0, 0, 0.15]),  # few are done within their two hours
    ("treasure box", 11, WIN, [0.25] * 3, [0.067, 0.067, 0.09]),
    ("endless treasure", game.unlock("ENDLESS_TREASURE_UNLOCK_LEVEL") + 1, DAY, *all_alike(game.endless_treasure())),
    ("season pass, free", game.unlock("SEASON_PASS_UNLOCK_LEVEL"), MONTH,
     *[[share * amount for share in PASS_SHARE] for amount in game.season_pass()]),
    # Live events: what those win who take part in all of them, played out by their rules
    ("duels", game.unlock("STAR_DUEL_UNLOCK_LEVEL"), WEEK, [70, 132, 150], [0] * 3),
    ("coin bonanza", game.unlock("COIN_BONANZA_UNLOCK_LEVEL"), WEEK, [10, 29, 24], [0] * 3),
    ("build o'clock", game.unlock("BUILD_O_CLOCK_UNLOCK_LEVEL"), WEEK, [0, 19, 20], [0, 1.4, 11]),
    ("race", game.unlock("RACE_UNLOCK_LEVEL"), WEEK, [0, 10, 26], [0] * 3),
    ("collectibles", 28, WEEK, [0, 4, 12], [0.5, 1.2, 3.2]),
    ("love tale", game.unlock("LOVE_TALE_UNLOCK_LEVEL"), WEEK, [0, 26, 71], [0, 3, 11]),
    ("thief", game.unlock("TREASURE_DASH_UNLOCK_LEVEL"), WEEK, [0] * 3, [0, 0, 0.8]),
    ("wager", game.unlock("WAGER_UNLOCK_LEVEL"), WEEK, [0, 12, 2092], [0] * 3),  # each prize raises the next stake
    ("star tournament", game.unlock("TOURNEY_UNLOCK_LEVEL"), WEEK, [0, 5, 25], [0, 0, 2]),
    ("flip it", game.unlock("FLIP_IT_UNLOCK_LEVEL"), WEEK, [0] * 3, [0.5, 1.4, 1.5]),
    ("dice", game.unlock("DICE_ROLL_UNLOCK_LEVEL"), WIN, [0.1] * 3, [0.02] * 3),
    ("clan help", game.unlock("CLAN_UNLOCK_LEVEL"), DAY, [5, 5, 10], [0] * 3),
]  # fmt: skip


def gifts_of_a_day(kind, level, wins):
    """Name, coins and boosters of all sources that are open."""
    times = {DAY: 1, WEEK: 1 / 7, MONTH: 1 / 30, WIN: wins}
    if level >= game.unlock("LOCAL_GIFT_UNLOCK_LEVEL"):
        coins, boosters = game.timed_gift(level)
        yield "timed gift", coins * HOURS[kind], boosters * HOURS[kind]
    for name, opened, each, coins, boosters in SOURCES:
        if level >= opened:
            yield name, coins[kind] * times[each], boosters[kind] * times[each]


def chances(first):
    """Of the first try, the second, a later one, and after a continue."""
    for low, high in zip(BOARD, BOARD[1:]):
        if first <= high[0]:
            part = (first - low[0]) / (high[0] - low[0])
            return [a + part * (b - a) for a, b in zip(low, high)]
    return BOARD[-1]


class Player:
    def __init__(self, kind, level=1, coins=game.START_COINS, boosters=0, seed=0):
        self.kind, self.level, self.coins, self.boosters = kind, level, coins, boosters
        self.random, self.patience = random.Random(seed * 7 + kind), seed % 3
        self.won = self.lost = self.tries = self.wished = self.rescued = self.earned = self.spent = 0

    def earn(self, coins):
        self.coins += coins
        self.earned += coins

    def pay(self, price):
        if self.coins < price:
            return False
        self.coins -= price
        self.spent += price
        return True

    def use_three_boosters(self):
        """They do the work of a continue."""
        missing = max(0, 3 - int(self.boosters))
        if missing and not self.pay(missing * game.booster_price()):
            return False
        self.boosters += missing - 3
        return True

    def rescue(self):
        """Every third lost board is worth a rescue; boosters that pile up are used anyway."""
        self.lost += 1
        if (self.lost + self.patience) % 3:
            return self.boosters >= 9 and self.use_three_boosters()
        self.wished += 1
        price = game.continue_price(self.level)
        done = price < 3 * game.booster_price() and self.pay(price) or self.use_three_boosters() or self.pay(price)
        self.rescued += done
        return done

    def play(self):
        levels = game.first_tries()
        first, second, later, rescued = chances(levels[(self.level - 1) % len(levels)][self.kind])
        chance = (first, second, second, later)[min(self.tries, 3)]
        self.tries += 1
        if self.random.random() < chance or self.rescue() and self.random.random() < rescued:
            self.earn(game.level_boxes().get(self.level, 0))
            self.level, self.won, self.tries = self.level + 1, self.won + 1, 0

    def live_a_day(self):
        before = self.level
        for _ in range(BOARDS[self.kind]):
            self.play()
        for _, coins, boosters in gifts_of_a_day(self.kind, self.level, self.level - before):
            self.earn(coins)
            self.boosters += 0.75 * boosters  # a thunder saves no shots


class PlayerWithoutBoosters(Player):
    """Boosters can hide for weeks that coins are worth nothing."""

    def use_three_boosters(self):
        return False


def share_of_rescues(players):
    return sum(player.rescued for player in players) / sum(player.wished for player in players)


def hundred_days(runs=100):
    print("coins in the purse, from level 1 (in brackets: of the tenth poorest of a hundred players)")
    print("     day" + "".join(f"{day:11}" for day in range(10, 101, 10)))
    for kind, name in enumerate(PLAYERS):
        players = [Player(kind, seed=seed) for seed in range(runs)]
        coins, levels = f"{name:>8}", "   level"
        for day in range(1, 101):
            for player in players:
                player.live_a_day()
            if day % 10 == 0:
                purses = sorted(player.coins for player in players)
                coins += f"{f'{mean(purses):.0f} ({purses[runs // 10]:.0f})':>11}"
                levels += f"{mean(player.level for player in players):11.0f}"
        print(f"{coins}\n{levels}\n{100 * share_of_rescues(players):11.0f} % of the rescues wished for")


def around_levels(runs=200):
    print("\nlevel  player    a day: won  lost  earned  for rescues  left   100 levels: earned  for rescues  left")
    for level, kind in ((level, kind) for level in (20, 60, 150, 500, 2000) for kind in (1, 2)):
        players = [Player(kind, level, 150, 3, seed) for seed in range(runs)]
        days = 2 if level < 100 else 4  # few, so that the player stays near that level
        for player in players:
            for _ in range(days):
                player.live_a_day()
        counts = ("won", "lost", "earned", "spent")
        won, lost, earned, spent = (mean(getattr(player, what) for player in players) / days for what in counts)
        line = f"{level:5}  {PLAYERS[kind]:8}{won:12.1f}{lost:6.1f}{earned:8.0f}{spent:13.0f}{earned - spent:6.0f}"
        earned, spent = 100 * earned / won, 100 * spent / won
        print(line + f"{earned:21.0f}{spent:13.0f}{earned - spent:6.0f}")


def sources(kind=1, wins=11, level=150):
    print(f"\na day of the average player at level {level}, who wins {wins} levels")
    for name, coins, boosters in gifts_of_a_day(kind, level, wins):
        print(f"{name:20}{coins:5.1f} coins {boosters:4.1f} boosters")


def check(days=40):
    """Fails when the average player can't pay for one rescue in three lost levels."""
    for kind, means, wanted in ((Player, "coins and boosters", 0.97), (PlayerWithoutBoosters, "coins alone", 0.9)):
        players = [kind(1, seed=seed) for seed in range(30)]
        for player in players:
            for _ in range(days):
                player.live_a_day()
        share = share_of_rescues(players)
        if share < wanted:
            sys.exit(
                f"With {means} the average player can pay only {100 * share:.0f} % of the rescues that he wants "
                f"in {days} days, and should {100 * wanted:.0f} %: see economy.py"
            )


if __name__ == "__main__":
    if "--check" in sys.argv:
        check()
    else:
        hundred_days()
        around_levels()
        sources()
