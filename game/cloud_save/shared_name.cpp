#include "game/cloud_save/shared_name.h"

#include "engine/store/obscured_store.h"
#include "game/backend/zibas.h"
#include "game/core/store/random_name.h"
#include "game/core/store/setting.h"

namespace orbrush {
namespace {

std::string Read(const char* key) {
    return App().obscuredStore->GetText(Zibas::KeyOfAccount(key));
}
void Write(const char* key, const std::string& name) {
    App().obscuredStore->SetText(Zibas::KeyOfAccount(key), name);
}

std::string Mine() {
    return ZibSetting::Instance()->userSetting.GetAvtaarName();
}

/// Neither chosen here since names are shared, nor known to the service.
std::optional<std::string> OfUnknownOrigin() {
    return Read(SharedName::CHOSEN).empty() && Read(SharedName::KNOWN).empty() ? std::optional(Mine())
                                                                               : std::nullopt;
}

} // namespace

/// Who goes back to the name that the service knows may have told it another one meanwhile.
bool SharedName::ChosenHere(const std::string& name) {
    const bool isNews = name != Read(KNOWN) || !Read(CHOSEN).empty();
    Write(CHOSEN, isNews ? name : "");
    return isNews;
}

/// Older games didn't note whether the player has chosen his name. He has, unless it looks made up.
std::optional<std::string> SharedName::ToTell() {
    if (const std::string chosen = Read(CHOSEN); !chosen.empty())
        return chosen;
    const auto name = OfUnknownOrigin();
    return name && !RandomNameUtil::IsMadeUp(*name) ? name : std::nullopt;
}

std::optional<std::string> SharedName::ToSuggest() {
    const auto name = OfUnknownOrigin();
    return name && RandomNameUtil::IsMadeUp(*name) ? name : std::nullopt;
}

void SharedName::Told(const std::string& name) {
    Write(KNOWN, name);
    if (Read(CHOSEN) == name)
        Write(CHOSEN, "");
}

void SharedName::Heard(const std::string& name) {
    const std::optional<std::string> chosen = ToTell();
    Write(KNOWN, name);
    if (chosen && RandomNameUtil::IsMadeUp(name))
        Write(CHOSEN, *chosen);
    if (Read(CHOSEN).empty() && Mine() != name)
        ZibSetting::Instance()->userSetting.SetAvtaarName(name);
}

} // namespace orbrush
