#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "game/services/app_version_reader.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/confirmation_popup.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/popup/toast.h"
#include "game/ui/popup/update_ui.h"
#include "platform/browser/browser.h"
#include "tests/game/ui/popup_fixture.h"
#include "tools/driver/finder.h"

namespace orbrush {
namespace {

class Dialogs : public PopupTest {
protected:
    using Labels = std::vector<std::string>;
    Labels labels;
    std::function<void(const std::string&)> Note() {
        return [this](const std::string& label) { labels.push_back(label); };
    }
};

TEST_F(Dialogs, AMessageHasAButtonForEachLabelAndAnswersOnce) {
    ZibDialog& dialogs = Place<ZibDialog>("ZibDialog");
    Labels all;
    ZibDialog::Closed.Add(
        [&](const std::string& text, const std::string& label) { all.push_back(text + label); });
    const Ref<ZibDialogUI> dialog =
        dialogs.Show({.text = "Really?", .title = "Stop", .buttonsText = {"Yes", "", "No"}});
    dialog->SubscribeClosed(Note());
    StepSeconds(0.5);
    EXPECT_EQ(dialog->GetObject().GetAllBelow<ZibDialogButton>().size(), 2);
    app->input.KeyDown(Key::Escape);
    StepSeconds(1);
    EXPECT_TRUE(labels.empty()) << "it wants an answer";

    Object &yes = Answer(*dialog, "Yes"), &no = Answer(*dialog, "No");
    Tap(no);
    Tap(yes);
    StepSeconds(0.5);
    EXPECT_EQ(labels, Labels{"No"});
    EXPECT_EQ(all, Labels{"Really?No"});
    EXPECT_FALSE(dialog);
}

/// Two languages may have one word for both, and a button without a call of its own does what the cross does.
TEST_F(Dialogs, EachAnswerDoesItsOwn) {
    ZibDialog& dialogs = Place<ZibDialog>("ZibDialog");
    const auto note = [this](const std::string& what) { return [this, what] { labels.push_back(what); }; };
    const auto show = [&] {
        const Ref<ZibDialogUI> dialog =
            dialogs.Show({.text = "Which?",
                          .buttonsText = {{"OK", note("first")}, {"OK", note("second")}, "Neither"},
                          .showClose = true,
                          .otherwise = note("otherwise")});
        StepSeconds(0.5);
        return dialog;
    };
    for (const int button : {1, 0, 2}) {
        Tap(show()->GetObject().GetAllBelow<ZibDialogButton>()[button]->GetObject());
        StepSeconds(0.5);
    }
    Tap(*show()->closeButton);
    StepSeconds(0.5);
    EXPECT_EQ(labels, (Labels{"second", "first", "otherwise", "otherwise"}));

    labels.clear();
    const Ref<ZibDialogUI> broken = dialogs.Show(
        {.text = "Break?", .buttonsText = {{"Yes", [] { throw std::runtime_error("broken"); }}}});
    StepSeconds(0.5);
    Tap(Answer(*broken, "Yes"));
    StepSeconds(0.5);
    EXPECT_FALSE(broken) << "it would stay in the player's way";
}

TEST_F(Dialogs, APictureStandsOnAStageAndASceneInItsPlace) {
    ZibDialog& dialogs = Place<ZibDialog>("ZibDialog");
    const auto isOnStage = [&](const std::string& picture) {
        const Ref<ZibDialogUI> dialog =
            dialogs.Show({.text = "Look", .title = "Picture", .icon = App().pictures->Find(picture)});
        return dialog->icon->GetObject().GetParent()->Get<Image>()->IsEnabled();
    };
    EXPECT_TRUE(isOnStage("icons/star"));
    EXPECT_FALSE(isOnStage("scenes/win"));
}

TEST_F(Dialogs, OneOverTheOtherEachAnswersForItself) {
    ZibDialog& dialogs = Place<ZibDialog>("ZibDialog");
    const Ref<ZibDialogUI> below = dialogs.Show({.text = "below", .showClose = true});
    const Ref<ZibDialogUI> above = dialogs.Show({.text = "above", .buttonsText = {"A", "B", "C"}});
    below->SubscribeClosed(Note());
    above->SubscribeClosed(Note());
    StepSeconds(0.8);
    EXPECT_FALSE(CanPress(*below->closeButton));
    Tap(Answer(*above, "C"));
    StepSeconds(0.5);
    app->input.KeyDown(Key::Escape); // presses the cross
    StepSeconds(0.5);
    EXPECT_EQ(labels, (Labels{"C", ""}));
    EXPECT_FALSE(below);
}

TEST_F(Dialogs, LeavingTellsWhatIsLostAndASceneChangeIsNoYes) {
    bool isLeft = false, isKept = false;
    ZibDialog& dialogs = Place<ZibDialog>("ZibDialog");
    ZibExitDialogUI::Opened.Add(
        [](ZibExitDialogUI& exit) { exit.Warn(App().pictures->Find("icons/star"), "The kite is lost"); });
    const Ref<ZibExitDialogUI> dialog =
        dialogs.ShowExitDialog({.text = "Leave?",
                                .title = "Level",
                                .button1Text = {"Yes", [&] { isLeft = true; }},
                                .button2Text = "No",
                                .otherwise = [&] { isKept = true; }});
    dialog->SubscribeClosed(Note());
    StepSeconds(0.5);
    EXPECT_TRUE(FindSeen("\"The kite is lost\""));
    dialog->Warn(App().pictures->Find("icons/crown"), "A crown is lost");
    EXPECT_EQ(dialog->atStake->sprite, App().pictures->Find("icons/star")) << "the first thing that is lost";
    app->scenes.Load("Gallery");
    StepSeconds(0.5);
    EXPECT_EQ(labels, Labels{ZibExitDialogUI::SCENE_CHANGED});
    EXPECT_TRUE(isKept && !isLeft);
    EXPECT_FALSE(dialog);
}

TEST_F(Dialogs, AnOfferAnswersWithItsPriceOrNothing) {
    ZibDialog& dialogs = Place<ZibDialog>("ZibDialog");
    for (bool buys : {true, false}) {
        const Ref<ZibBuyDialogUI> dialog =
            dialogs.ShowBuy({.title = "Coins", .price = "4,99 €", .showRibbon = buys});
        dialog->SubscribeClosed(Note());
        StepSeconds(0.5);
        EXPECT_EQ(dialog->ribbon->IsActive(), buys);
        Tap(buys ? Answer(*dialog, "4,99 €") : *dialog->GetObject().FindBelow("CloseButton"));
        StepSeconds(0.5);
    }
    EXPECT_EQ(labels, (Labels{"4,99 €", ""}));
}

TEST_F(Dialogs, AConfirmationForgetsTheLastOnesActions) {
    Place<PopupCanvas>("PopupCanvas");
    const Ref<ConfirmationPopup> popup = ConfirmationPopup::Instance();
    auto note = [&](const std::string& what) { return [this, what] { labels.push_back(what); }; };
    auto press = [&](const char* name) {
        popup->Show();
        StepSeconds(0.6);
        const Ref<ConfirmationPopupElement> element = app->world.Find<ConfirmationPopupElement>();
        Tap(*element->GetObject().FindBelow(name));
        StepSeconds(0.5);
        EXPECT_FALSE(element->GetObject().IsActive());
    };
    popup->Init(rowIds::ID_INFO, rowIds::ID_EMAIL_LINK_INFO, note("accepted"), note("declined"));
    press("Decline");
    press("Accept");
    popup->Init(rowIds::ID_INFO, rowIds::ID_EMAIL_LINK_INFO, note("accepted again"));
    press("Decline");
    press("Accept");
    EXPECT_EQ(labels, (Labels{"declined", "accepted", "accepted again"}));
}

TEST_F(Dialogs, AnUpdateIsOfferedEveryOtherDayOrDemanded) {
    UpdateUI& updates = Place<UpdateUI>("UpdateUI");
    auto ask = [&] {
        updates.Show([this] { labels.push_back("done"); });
        StepSeconds(0.7);
        return app->world.Find<UpdateUIContent>();
    };
    EXPECT_FALSE(ask());
    EXPECT_EQ(labels.size(), 1) << "no news, no pop-up";

    AppVersionReader::Instance()->UpdateAvailable = true;
    Ref<UpdateUIContent> offer = ask();
    ASSERT_TRUE(offer);
    Tap(*offer->GetObject().FindBelow("UpdateButton"));
    EXPECT_EQ(app->Service<Browser>().Opened().size(), 1);
    Tap(**offer->btnClose);
    StepSeconds(0.5);
    EXPECT_EQ(labels.size(), 2);
    EXPECT_FALSE(ask());
    EXPECT_EQ(labels.size(), 3) << "not again so soon";

    AppVersionReader::Instance()->ForceUpdateRequired = true;
    offer = ask();
    ASSERT_TRUE(offer);
    EXPECT_FALSE(offer->btnClose->GetObject().IsActive());
    EXPECT_EQ(labels.size(), 3);
}

class Toasts : public PopupTest {
protected:
    ZibToast& toast = Place<ZibToast>("ZibToast");
    std::string seen;

    /// Each toast that comes, with the tenths of a second that it is seen.
    std::string Watch(double seconds) {
        std::string all, last;
        int steps = 0;
        auto end = [&] { all += last.empty() ? "" : last + std::to_string((steps + 3) / 6) + " "; };
        for (int i = 0; i < int(seconds * 60); ++i, ++steps) {
            Step();
            const std::string now = toast.IsVisible() ? toast.textUI->Get() : "";
            if (now != last) {
                end();
                last = now;
                steps = 0;
            }
        }
        return all;
    }
};

TEST_F(Toasts, NeverLieOnAPopUp) {
    const auto placeOfNext = [&] {
        toast.Show("A", 0.1f);
        StepSeconds(0.4);
        const Object* place = toast.canvasGroup->GetObject().GetParent();
        StepSeconds(1);
        return place;
    };
    EXPECT_EQ(placeOfNext(), toast.place.Get());
    Object& popUp = canvas.AddChild("PopUp");
    FrostOverlay::Instance()->ReportOpen(popUp);
    EXPECT_EQ(placeOfNext(), toast.placeBelowPopUp.Get());
    Object& boosters = canvas.AddChild("Boosters");
    toast.giftBar = &boosters;
    EXPECT_EQ(placeOfNext(), toast.placeOnCard.Get()) << "some have just been bought";
    boosters.SetActive(false);
    EXPECT_EQ(placeOfNext(), toast.placeBelowPopUp.Get());
    toast.page = &popUp;
    EXPECT_EQ(placeOfNext(), toast.place.Get()) << "its buttons are at the foot";
    toast.tallCard = std::exchange(toast.page, nullptr);
    EXPECT_EQ(placeOfNext(), toast.placeOnCard.Get()) << "its title hangs where a page has room";
    Object& above = canvas.AddChild("Above");
    FrostOverlay::Instance()->ReportOpen(above);
    EXPECT_EQ(placeOfNext(), toast.placeBelowPopUp.Get());
    FrostOverlay::Instance()->ReportClose(above);
    FrostOverlay::Instance()->ReportClose(popUp);
    EXPECT_EQ(placeOfNext(), toast.place.Get());
    toast.levelCard = &popUp;
    EXPECT_EQ(placeOfNext(), toast.placeOnCard.Get());
    popUp.SetActive(false);
    EXPECT_EQ(placeOfNext(), toast.place.Get());
}

TEST_F(Toasts, ComeOneAfterTheOtherWhilePlayIsStopped) {
    app->clock.timeScale = 0;
    toast.Show("");
    toast.Show("B", 1);
    StepSeconds(0.3);
    for (const char* text : {"A", "A", "C", "A"})
        toast.Show(text, 1);
    EXPECT_EQ(Watch(6), "B10 A13 C13 ") << "B has been seen for three tenths already";
}

TEST_F(Toasts, AnAnswerToAPressWaitsForNoOther) {
    for (const char* text : {"A", "B"})
        toast.Show(text, 1);
    StepSeconds(0.5);
    toast.ShowAtOnce("no coins", 1);
    EXPECT_EQ(toast.textUI->Get(), "no coins");
    StepSeconds(0.5);
    toast.ShowAtOnce("no coins", 1); // pressed again: it doesn't begin anew
    EXPECT_EQ(Watch(4), "no coins8 B13 ");
}

TEST_F(Toasts, ANewSceneClearsTheOldToastAndNothingOfTheNext) {
    toast.Show("old", 1);
    toast.Show("new", 1);
    StepSeconds(0.4);
    app->scenes.Load("Gallery");
    Step(2);
    EXPECT_FALSE(toast.IsVisible());
    EXPECT_EQ(Watch(3), "new13 ");
}

} // namespace
} // namespace orbrush
