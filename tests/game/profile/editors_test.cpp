#include "engine/ui/input_field.h"
#include "game/core/extensions.h"
#include "game/core/store/random_name.h"
#include "game/core/store/setting.h"
#include "game/profile/editors/avtaar_selection_popup.h"
#include "game/profile/editors/flag_change_view.h"
#include "game/profile/editors/name_change_view.h"
#include "game/profile/editors/profile_change_view.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/map/map_fixture.h"

#include <nlohmann/json.hpp>

#include <fstream>

namespace orbrush {
namespace {

class Editors : public MapTest {
protected:
    static ZibSetting::UserSetting& Mine() { return ZibSetting::Instance()->userSetting; }
    /// The view of an editor that has just been opened over the map.
    template <class T> Ref<T> Opened(void (*open)()) {
        open();
        StepSeconds(1);
        return app->world.FindAll<T>().at(0);
    }
};

TEST_F(Editors, CheckNames) {
    const std::string empty = "Name cannot be empty", tooLong = "Maximum 8 characters limit";
    const std::pair<std::string, std::string> cases[] = {
        {"", empty},
        {"A B", empty},
        {"A\u00A0B", empty},
        {"A\nB", empty},
        {"A\u202EB", empty}, // would turn the line around it
        {"A\u2028B", empty},
        {"\u3164\u3164", empty}, // fillers of Korean syllables, blanks to who reads
        {"\u2800", empty},       // braille without a dot
        {"\u0301\u0301", empty},
        {"A\u0300\u0301\u0302\u0303", empty}, // a pile that covers the lines above
        {"Vie\u0323\u0302t", ""},
        {"A\xFF", empty},
        {"Ottokar8", ""},
        {"Ottokar89", tooLong},
        {"Čeština!", ""}, // letters count, not bytes
        {"國國國國國國國國", ""},
        {"WWWWWWWW", ""},
        {"\uFDFD\uFDFD", tooLong}, // a whole sentence each
        {"<b>Ada", ""},
        {"Ada😀", ""},
        {"👩\u200D🚀Eva", ""}, // an astronaut
        {"👩🏽\u200D❤\uFE0F\u200D👩🏽", tooLong},
        {"A\u200DB", empty}, // it would only hide there
        {"👩\u200D", empty},
        {"Ada\uE123", empty}, // no font can draw it
        {"Grapes", ""},
        {"NUTTE", "Prohibited Word \"NUTTE\""},
        {"xFUCKx", "Prohibited Word \"fuck\""},
    };
    for (const auto& [name, fault] : cases)
        EXPECT_EQ(NameChangeView::FaultOf(name), fault) << name;
}

TEST_F(Editors, LikeAllMadeUpNames) {
    const nlohmann::json words =
        nlohmann::json::parse(std::ifstream(resources + "/names/PlayerNamingOptions.json"));
    for (const std::string adjective : words["Adjectives"])
        for (const std::string noun : words["Nouns"])
            EXPECT_EQ(NameChangeView::FaultOf(adjective + noun), "") << adjective + noun;
    for (int i = 0; i < 300; ++i) // with their numbers
        EXPECT_EQ(NameChangeView::FaultOf(RandomNameUtil::GetRandomName()), "");
}

TEST_F(Editors, KeepOnlyGoodNames) {
    Mine().SetAvtaarName("Ada");
    OpenMap();
    const Ref<NameChangeView> view = Opened<NameChangeView>(ProfileChangeView::OpenName);
    EXPECT_EQ(view->InputField->Text(), "Ada");
    view->InputField->SetText("two words");
    view->OnConfirmClick();
    StepSeconds(1);
    EXPECT_TRUE(view->GetObject().IsActive());
    EXPECT_TRUE(view->ErrorText->GetObject().IsActive());
    view->OnClose();
    StepSeconds(1);
    EXPECT_FALSE(view->GetObject().IsActive());
    EXPECT_EQ(Mine().AvtaarName, "Ada");

    Opened<NameChangeView>(ProfileChangeView::OpenName);
    EXPECT_EQ(view->InputField->Text(), "Ada");
    EXPECT_FALSE(view->ErrorText->GetObject().IsActive());
    view->InputField->SetText("Grace");
    view->OnConfirmClick();
    StepSeconds(1);
    EXPECT_FALSE(view->GetObject().IsActive());
    EXPECT_EQ(Mine().AvtaarName, "Grace");

    Opened<NameChangeView>(ProfileChangeView::OpenName);
    view->OnRefreshNameClick();
    const std::string madeUp = view->InputField->Text();
    EXPECT_NE(madeUp, "Grace");
    view->OnClose();
    EXPECT_EQ(Mine().AvtaarName, madeUp);
}

TEST_F(Editors, HaveTheFlagsOfAllCountries) {
    OpenMap();
    const Ref<FlagChangeView> view = Opened<FlagChangeView>(ProfileChangeView::OpenFlag);
    Object& flags = *view->parent;
    EXPECT_EQ(flags.Child(0).name, "Country");
    EXPECT_EQ(flags.Child(1).name, "AW");
    EXPECT_GE(flags.ChildCount(), 251u);
    const Ref<FlagChangeButton> germany = flags.FindBelow("DE")->Get<FlagChangeButton>();
    EXPECT_FALSE(germany->IsSelected());
    germany->FireClick();
    StepSeconds(1);
    EXPECT_EQ(Mine().AvtaarCountry, "DE");
    EXPECT_TRUE(germany->IsSelected());
    EXPECT_FALSE(view->GetObject().IsActive());
}

TEST_F(Editors, ChangeTheFace) {
    OpenMap();
    const Ref<AvtaarSelectionPopUp> view = Opened<AvtaarSelectionPopUp>(ProfileChangeView::OpenAvatar);
    for (const int face : {7, 11, 0}) {
        const Ref<Object> button = view->GetObject().FindBelow("Avatar" + std::to_string(face));
        button->Get<AvtaarView>()->FireClick();
        EXPECT_EQ(Mine().AvtaarId, face);
        EXPECT_TRUE(button->Get<AvtaarView>()->Selection->IsActive());
    }
    view->ClosePopUp();
    StepSeconds(1);
    EXPECT_FALSE(view);
}

} // namespace
} // namespace orbrush
