#include "game/events/endless_treasure/treasure_boxes.h"

#include "engine/app/application.h"
#include "game/core/store/json_convert.h"
#include "game/economy/reason_label.h"

#include <algorithm>
#include <array>

namespace orbrush {
namespace {

using List = TreasureBoxes::List;

struct File {
    List boxes, dearerBoxes, withVideos;
    static void Describe(Members& m) {
        m.Add("boxes", &File::boxes);
        m.Add("dearerBoxes", &File::dearerBoxes);
        m.Add("withVideos", &File::withVideos);
    }
};

struct Sets {
    std::array<List, TreasureBoxes::Count> all;
    Sets();
};

void Label(List& boxes, ReasonLabel free, ReasonLabel paid) {
    for (TreasureBoxData& box : boxes)
        box.reason = box.IAP_Id.empty() ? free : paid;
}

/// The second set is the first one with others to buy.
Sets::Sets() {
    File file = ZibJsonConvert::ReadResource<File>("settings/endless_treasure.json").value_or(File());
    List second = file.boxes;
    auto dearer = file.dearerBoxes.begin();
    for (TreasureBoxData& box : second)
        if (!box.IsFree() && dearer != file.dearerBoxes.end())
            box = *dearer++;
    Label(file.boxes, ReasonLabel::EndlessTreasure, ReasonLabel::EndlessTreasure_Paid);
    Label(second, ReasonLabel::EndlessTreasure2, ReasonLabel::EndlessTreasure2_Paid);
    Label(file.withVideos, ReasonLabel::EndlessTreasure, ReasonLabel::EndlessTreasure_Paid);
    all = {std::move(file.boxes), std::move(second), std::move(file.withVideos)};
}

} // namespace

void TreasureBoxData::Describe(Members& m) {
    m.Add("product", &TreasureBoxData::IAP_Id);
    m.Add("videos", &TreasureBoxData::AdCounterToGiveReward);
    m.Add("gifts", &TreasureBoxData::gifts);
}

std::vector<GiftReward> TreasureBoxData::Rewards() const {
    std::vector<GiftReward> rewards;
    for (const auto& [type, quantity] : gifts)
        rewards.emplace_back(type, quantity, reason);
    return rewards;
}

const List& TreasureBoxes::Of(int set) {
    return App().Service<Sets>().all[size_t(std::clamp(set, 0, Count - 1))];
}

std::vector<const TreasureBoxData*> TreasureBoxes::ForSale() {
    std::vector<const TreasureBoxData*> found;
    for (const List& boxes : App().Service<Sets>().all)
        for (const TreasureBoxData& box : boxes)
            if (!box.IAP_Id.empty())
                found.push_back(&box);
    return found;
}

} // namespace orbrush
