#pragma once

namespace orbrush {

/// The boxes of the endless treasure that cost money. Its manager has them from
/// settings/endless_treasure.json.
struct SpareProductIds {
    static constexpr const char *ENDLESS_TREASURE = "EndlessTreasure",
                                *ENDLESS_TREASURE_2 = "EndlessTreasure2",
                                *ENDLESS_TREASURE_3 = "EndlessTreasure3",
                                *ENDLESS_TREASURE_4 = "EndlessTreasure4",
                                *ENDLESS_TREASURE_5 = "EndlessTreasure5";
    static constexpr const char *ENDLESS_TREASURE_V2 = "EndlessTreasureV2",
                                *ENDLESS_TREASURE_V2_2 = "EndlessTreasure2V2",
                                *ENDLESS_TREASURE_V2_3 = "EndlessTreasure3V2",
                                *ENDLESS_TREASURE_V2_4 = "EndlessTreasure4V2",
                                *ENDLESS_TREASURE_V2_5 = "EndlessTreasure5V2";
};

} // namespace orbrush
