#include "game/core/time_scalor.h"
#include "game/spare/unlocks/unlock_ui.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/text/text_strings.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

TEST_F(GameTest, NewsOfAnUnlockGoesAwayByItselfAlsoInAPause) {
    TextStrings::Instance();
    const Ref<UnlockUI> news = PopUpAssetLoader::GetUnlockUI().Copy()->Get<UnlockUI>();
    for (const bool isBoost : {true, false}) {
        news->Show(nullptr, ZibPivot::None, isBoost, true, false);
        TimeScalor::Instance()->StopTime();
        StepSeconds(UnlockUI::MAX_LIFE - 0.5);
        EXPECT_TRUE(news->GetObject().IsActiveInTree());
        EXPECT_EQ(news->skeletonParent->IsActiveInTree(), !isBoost);
        StepSeconds(1.5);
        EXPECT_FALSE(news->GetObject().IsActiveInTree());
        TimeScalor::Instance()->StartTime();
    }
}

} // namespace
} // namespace orbrush
