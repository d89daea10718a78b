#include "game/players/player_row.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/core/extensions.h"
#include "game/core/string_lib.h"
#include "game/players/avatar_setter.h"
#include "game/players/profile_frame_setter.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<PlayerRow> ROW("PlayerRow");
constexpr int MEDALS = 3;
} // namespace

void PlayerRow::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PlayerRow, face, frame, name, flag, own, you);
    ORBRUSH_MEMBERS(m, PlayerRow, place, score, medal);
}

Ref<PlayerRow> PlayerRow::AddCopy(const PlayerCard& card) const {
    const Ref<PlayerRow> copy = GetObject().Copy(GetObject().GetParent())->Get<PlayerRow>();
    copy->Show(card);
    copy->GetObject().SetActive(true);
    return copy;
}

void PlayerRow::Show(const PlayerCard& card) {
    player = card;
    name->Set(card.name);
    face->SetIconFromId(card.face);
    frame->SetFrameFromId(card.frame);
    flag->GetObject().SetActive(!card.country.empty());
    flag->sprite = ZibExtensions::GetFlag(card.country);
}

void PlayerRow::ShowPlace(int number) {
    ShowPlace(number, *place, *medal);
}

void PlayerRow::ShowPlace(int number, ZibText& place, Image& medal) {
    const bool hasMedal = number > 0 && number <= MEDALS; // its picture tells the number
    place.Set(hasMedal ? "" : number > 0 ? ZibStringLib::getNumberString(number) : "-");
    medal.GetObject().SetActive(hasMedal);
    if (hasMedal)
        medal.sprite = App().pictures->Find("faces/medal_" + std::to_string(number));
}

void PlayerRow::MarkAsOwn(bool isOwn) {
    own->SetActive(isOwn);
    you->SetActive(isOwn);
}

} // namespace orbrush
