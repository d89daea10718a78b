#include "game/shop/packs/banner_line.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/core/string_lib.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

int BannerNumber::Get() const {
    if (const int stored = App().obscuredStore->GetInt(key))
        return stored;
    const int drawn = App().random.Range(lowest, highest + 1);
    if (isKept)
        Set(drawn);
    return drawn;
}

void BannerNumber::Set(int number) const {
    App().obscuredStore->SetInt(key, number);
}

std::string BannerLine(const BannerNumber& likes, const BannerNumber& takes, const BannerNumber& friends,
                       bool inPercent) {
    const auto text = [inPercent](int number) {
        return inPercent ? ZibStringLib::GetPercentString(number) : ZibStringLib::getNumberString(number);
    };
    switch (App().random.Range(0, 3)) {
    case 0:
        return TextStrings::GetFmt(rowIds::ID_WELCOME_PACK_BANNERTEXT1, text(likes.Get()));
    case 1:
        return TextStrings::GetFmt(rowIds::ID_WELCOME_PACK_BANNERTEXT2, text(takes.Get()));
    default:
        return TextStrings::GetFmt(rowIds::ID_WELCOME_PACK_BANNERTEXT3, friends.Get());
    }
}

} // namespace orbrush
