#include "game/social/network/network_sheet.h"

#include "engine/draw/pictures.h"
#include "engine/ui/toggle.h"
#include "game/players/avatar_setter.h"
#include "game/players/player_row.h"
#include "game/services/social/sp_facebook.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<InviteSheet> INVITE("InviteSheet");
const ComponentName<PostSheet> POST("PostSheet");

constexpr const char* TEMPLATES[] = {"social/InviteSheet", "social/PostSheet"};

} // namespace

void NetworkSheet::Describe(Members& m) {
    Component::Describe(m);
    m.Add("tweener", &NetworkSheet::tweener).Required();
    m.Operation("Cancel", &NetworkSheet::Cancel);
}

// --- Inviting

void InviteSheet::Describe(Members& m) {
    NetworkSheet::Describe(m);
    ORBRUSH_REQUIRED(m, InviteSheet, title, message, friendRow);
    m.Operation("Confirm", &InviteSheet::Confirm);
}

void InviteSheet::Ask(const SocialNetwork::Question& question) {
    title->Set(question.title);
    message->Set(question.text);
    for (const SocialUser& user : question.people) {
        candidates.push_back(friendRow->AddCopy({.id = user.Id, .name = user.Name}));
        candidates.back()->face->SetPhoto(App().pictures->Find(user.PictureUrl));
    }
}

void InviteSheet::Confirm() {
    std::vector<std::string> chosen;
    for (const Ref<PlayerRow>& candidate : candidates)
        if (candidate->GetObject().Get<Toggle>()->IsOn())
            chosen.push_back(candidate->Player().id);
    Network().Send(chosen);
}

// --- Posting

void PostSheet::Describe(Members& m) {
    NetworkSheet::Describe(m);
    ORBRUSH_REQUIRED(m, PostSheet, title, message);
    m.Operation("Confirm", &PostSheet::Confirm);
}

void PostSheet::Ask(const SocialNetwork::Question& question) {
    title->Set(question.title);
    message->Set(question.text);
}

// --- All of them

void NetworkSheets::Init() {
    App().Service<SocialNetwork>().QuestionChanged.Add(this, &NetworkSheets::Refresh);
    SPFacebook::OnAuthCompleteAction.Add(this, &NetworkSheets::TellOfFailure);
}

void NetworkSheets::Refresh() {
    if (const Ref<NetworkSheet> old = std::exchange(sheet, nullptr))
        old->tweener->Close([canvas = canvas] { canvas->Destroy(); });
    const auto& question = App().Service<SocialNetwork>().OpenQuestion();
    if (!question)
        return;
    canvas = App().templates.Make(TEMPLATES[question->kind]);
    canvas->KeepAcrossScenes();
    ZibToast::Instance()->sheet = canvas;
    sheet = canvas->GetBelow<NetworkSheet>(true);
    sheet->Ask(*question);
    sheet->tweener->Show();
}

void NetworkSheets::TellOfFailure(const SocialResult& result) {
    if (!result.error.empty())
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_FB_CANT_CONNECT));
}

} // namespace orbrush
