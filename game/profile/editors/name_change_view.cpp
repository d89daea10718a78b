#include "game/profile/editors/name_change_view.h"

#include "engine/text/markup.h"
#include "engine/text/seen_letters.h"
#include "engine/text/text.h"
#include "engine/text/text_length.h"
#include "engine/ui/input_field.h"
#include "game/core/store/random_name.h"
#include "game/core/store/setting.h"
#include "game/text/profanity_filter.h"
#include "game/text/row_ids.h"
#include "game/text/wide_name.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <glib.h>

namespace orbrush {
namespace {

const ComponentName<NameChangeView> NAME_CHANGE_VIEW("NameChangeView");

bool IsPicture(gunichar code) {
    const bool isSkinTone = code >= 0x1F3FB && code <= 0x1F3FF;
    return isSkinTone || g_unichar_type(code) == G_UNICODE_OTHER_SYMBOL;
}

/// No blanks, and nothing that others couldn't see, that would turn the line around it or that no font can
/// draw. What makes one picture of two may stand between them: a woman and a rocket are an astronaut.
bool IsVisible(const std::string& name) {
    constexpr gunichar JOINER = 0x200D;
    if (name.empty() || !g_utf8_validate(name.data(), gssize(name.size()), nullptr))
        return false;
    int accents = MOST_ACCENTS; // none before the first letter
    gunichar base = 0;          // that the accents belong to
    for (const char* letter = name.c_str(); *letter; letter = g_utf8_next_char(letter)) {
        const gunichar code = g_utf8_get_char(letter);
        accents = g_unichar_ismark(code) ? accents + 1 : 0;
        const bool isJoiner =
            code == JOINER && IsPicture(base) && IsPicture(g_utf8_get_char(g_utf8_next_char(letter)));
        if (accents > MOST_ACCENTS || (accents == 0 && !isJoiner && !IsSeenLetter(code)))
            return false;
        if (accents == 0)
            base = code;
    }
    return MeasureText(name, {.markup = false}).missingLetters == 0;
}

} // namespace

void NameChangeView::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, NameChangeView, InputField, ErrorText, hint);
    m.Operation("OnConfirmClick", &NameChangeView::OnConfirmClick);
    m.Operation("OnRefreshNameClick", &NameChangeView::OnRefreshNameClick);
    m.Operation("OnClose", &NameChangeView::OnClose);
    m.Operation("HideError", &NameChangeView::HideError);
}

std::string NameChangeView::FaultOf(const std::string& name) {
    if (!IsVisible(name))
        return TextStrings::Get(rowIds::ID_TOURNEY_ERROR_EMPTY);
    if (TextLength(name) > LONGEST_NAME || IsTooWide(name, LONGEST_NAME))
        return TextStrings::Get(rowIds::ID_TOURNEY_ERROR_LENGTH);
    if (std::string word; ProfanityFilter::Instance()->IsProfaneText(name, word))
        return TextStrings::Get(rowIds::ID_TOURNEY_ERROR_PROFANE) + " \"" + WithoutMarkup(word) + "\"";
    return "";
}

void NameChangeView::OnEnabled() {
    Write(ZibSetting::Instance()->userSetting.GetAvtaarName());
}

void NameChangeView::OnRefreshNameClick() {
    Write(RandomNameUtil::GetRandomName());
}

void NameChangeView::OnConfirmClick() {
    if (Keep())
        GetObject().Get<PlaneTweener>()->Close();
    else
        ShowError(FaultOf(InputField->Text()));
}

void NameChangeView::OnClose() {
    Keep();
    GetObject().Get<PlaneTweener>()->Close();
}

bool NameChangeView::Keep() {
    if (!FaultOf(InputField->Text()).empty())
        return false;
    ZibSetting::Instance()->userSetting.SetAvtaarName(InputField->Text());
    return true;
}

void NameChangeView::Write(const std::string& name) {
    InputField->SetText(name);
    HideError();
}

void NameChangeView::ShowError(const std::string& error) {
    ErrorText->Set(error);
    ErrorText->GetObject().SetActive(!error.empty());
    hint->SetActive(error.empty());
}

} // namespace orbrush
