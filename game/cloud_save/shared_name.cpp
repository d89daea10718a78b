#include "game/cloud_save/shared_name.h"

#include "engine/store/obscured_store.h"
#include "game/backend/zibas.h"
#include "game/core/store/setting.h"

namespace orbrush {
namespace {

std::string Known() {
    return App().obscuredStore->GetText(Zibas::KeyOfAccount(SharedName::KNOWN));
}

std::string Own() {
    return ZibSetting::Instance()->userSetting.GetAvtaarName();
}

} // namespace

std::optional<std::string> SharedName::ToTell() {
    return Own() == Known() ? std::nullopt : std::optional(Own());
}

void SharedName::Told(const std::string& name) {
    App().obscuredStore->SetText(Zibas::KeyOfAccount(KNOWN), name);
}

/// Who is new to the account takes its name.
void SharedName::Heard(const std::string& name) {
    const std::string known = Known();
    const bool isChosenHere = !known.empty() && Own() != known;
    Told(name);
    if (!isChosenHere && Own() != name)
        ZibSetting::Instance()->userSetting.SetAvtaarName(name);
}

} // namespace orbrush
