"""What levels, gifts and prices are worth, read from the game's own tables."""
import csv
import json
import re
from functools import cache
from pathlib import Path
from statistics import mean

ROOT = Path(__file__).resolve().parents[2]
RESOURCES = ROOT / "resources"

# Rules that stand in the game's code, because no designer turns them.
START_COINS = 100  # ItemManager
LEVEL_FACTORS = [(1, 0.6), (51, 1), (251, 1.2), (501, 1.4), (751, 1.6), (1001, 1.8)]  # AppConfig::GetLevelMulti
CONTINUE_STEPS = [200, 400, 600, 800]  # ContinueUI: above each the price is one step up
LOCAL_GIFT_COINS = [10, 15]  # LocalGiftUI
TREASURE_DAYS = 2 + 8  # EndlessTreasureManager
SCRATCH_PIECES = 5.3  # ScratchCardRewardSO, on average


@cache
def config():
    return json.loads((RESOURCES / "settings/AppConfig.json").read_text())


@cache
def unlock(name):
    """The level from which a feature is open. Most features declare their own."""
    found = (re.search(rf"\b{name} = (\d+);", path.read_text()) for path in (ROOT / "game").rglob("*.[hc]*"))
    return int(next(filter(None, found))[1])


@cache
def booster_levels():
    boosters = json.loads((RESOURCES / "settings/unlocks.json").read_text())["boosters"]
    return [boosters[kind] for kind in ("Magic", "ThunderBubble", "Bomb", "Fireball")]


@cache
def first_tries():
    """The shares of first tries that the careless, the average and the good player win, by level."""
    with open(ROOT / "tools/levels/logbook.csv") as file:
        return [[float(row[player]) for player in ("careless", "average", "good")] for row in csv.DictReader(file)]


@cache
def level_boxes():
    """Mean coins of the achievement boxes, by level."""
    with open(RESOURCES / "MapData/config_achievement_boxes.csv") as file:
        return {int(row[0]): mean(map(int, row[-3:])) for row in list(csv.reader(file))[1:]}


def worth(gifts):
    """Coins and boosters among gifts."""
    coins = sum(gift.get("quantity", 1) for gift in gifts if gift["type"] == "GEMS")
    boosters = sum(gift.get("quantity", 1) for gift in gifts if gift["type"] not in ("GEMS", "INFINITE_LIFE"))
    return coins, boosters


def average(worths):
    """Of pairs of coins and boosters."""
    return tuple(mean(column) for column in zip(*worths))


def daily_gift():
    return average(worth(day["gifts"]) for week in config()["DailyLoginRewards"] for day in week["days"])


def scratch_card():
    weights = {reward["type"]: reward["percentage"] for reward in config()["ScratchCardRewards"]}
    coins = weights.get("GEMS", 0) / sum(weights.values())
    return SCRATCH_PIECES * coins, SCRATCH_PIECES * (1 - coins)


def daily_wheel():
    wheel = json.loads((RESOURCES / "settings/SpinWheels.json").read_text())["Daily"]
    few_coins = mean(config()["GoldGiftSpinWheel_FreeUser"])
    jackpot_coins, jackpot_boosters = worth(wheel["jackpot"])
    sectors = []
    for sector in wheel["segments"]:
        if sector["type"] == "GEMS":
            sectors += [(few_coins, 0)] * sector["weight"]
        elif sector["type"] == "JACKPOT":
            sectors += [(jackpot_coins, jackpot_boosters + 1)] * sector["weight"]
        else:  # a booster that runs short comes more often
            sectors += [(0, 1)] * (sector["weight"] + 1)
    return average(sectors)


def timed_gift(level):
    """In an hour of play, by whoever comes back within two days: then the waits stay at their longest."""
    factor = [factor for first, factor in LEVEL_FACTORS if first <= level][-1]
    gifts = 3600 / (config()["LocalGiftTime"][-1] * factor)
    coins = 1 / (1 + sum(level >= opened for opened in booster_levels()))  # all kinds come equally often
    return gifts * coins * mean(LOCAL_GIFT_COINS), gifts * (1 - coins)


def season_pass():
    """All that its free track holds."""
    tiers = json.loads((RESOURCES / "settings/season_pass.json").read_text())
    return worth([gift for tier in tiers for gift in tier["free"]])


def endless_treasure():
    """Its boxes before the first one for money, a day: it comes again eight days after it has ended."""
    boxes = json.loads((RESOURCES / "settings/endless_treasure.json").read_text())["boxes"]
    free = boxes[: next(i for i, box in enumerate(boxes) if "product" in box)]
    gifts = [{"type": kind, "quantity": number} for box in free for kind, number in box["gifts"].items()]
    return [amount / TREASURE_DAYS for amount in worth(gifts)]


def continue_price(level):
    return config()["ContinueCost"][sum(level > step for step in CONTINUE_STEPS)]


def booster_price():
    return config()["BoostCost.BOMB"]
