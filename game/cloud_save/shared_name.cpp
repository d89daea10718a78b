#include "game/cloud_save/shared_name.h"

#include "engine/store/obscured_store.h"
#include "game/backend/zibas.h"
#include "game/core/store/setting.h"

namespace orbrush {
namespace {

std::string Read(const char* key) {
    return App().obscuredStore->GetText(Zibas::KeyOfAccount(key));
}
void Write(const char* key, const std::string& name) {
    App().obscuredStore->SetText(Zibas::KeyOfAccount(key), name);
}

} // namespace

bool SharedName::ChosenHere(const std::string& name) {
    const bool isNews = name != Read(KNOWN);
    Write(CHOSEN, isNews ? name : "");
    return isNews;
}

/// A name that was only made up, as for who has lost his settings, is of interest as long as there is no
/// other.
std::optional<std::string> SharedName::ToTell() {
    if (const std::string chosen = Read(CHOSEN); !chosen.empty())
        return chosen;
    return Read(KNOWN).empty() ? std::optional(ZibSetting::Instance()->userSetting.GetAvtaarName())
                               : std::nullopt;
}

void SharedName::Told(const std::string& name) {
    Write(KNOWN, name);
    if (Read(CHOSEN) == name)
        Write(CHOSEN, "");
}

void SharedName::Heard(const std::string& name) {
    Write(KNOWN, name);
    ZibSetting::UserSetting& setting = ZibSetting::Instance()->userSetting;
    if (Read(CHOSEN).empty() && setting.GetAvtaarName() != name)
        setting.SetAvtaarName(name);
}

} // namespace orbrush
