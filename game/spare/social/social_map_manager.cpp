/*
 * Keeps a table from social ids to accounts, saved under PP_KEY, and derives from it a lookup by
 * account and a set of accounts. SocialIdMapUpdated rebuilds both and saves the table, so code
 * that edits SocialIdMap has to call it afterwards. Initialize reads the saved table first and
 * then waits for user data, upon which the player's own entry is built and entered.
 */
#include "game/spare/social/social_map_manager.h"

#include "engine/object/component_type.h"
#include "game/backend/zibas.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/services/social/facebook_manager.h"
#include "game/services/social/sp_facebook.h"
#include "game/spare/social/spare_network.h"

namespace orbrush {

static const ComponentName<ZibasSocialMapManager> SOCIAL_MAP_MANAGER("ZibasSocialMapManager");

void ZibasSocialMap::Describe(Members& m) {
    m.Add("SocialId", &ZibasSocialMap::SocialId);
    m.Add("UserId", &ZibasSocialMap::UserId);
    m.Add("Name", &ZibasSocialMap::Name);
    m.Add("PhotoUrl", &ZibasSocialMap::PhotoUrl);
    m.Add("Email", &ZibasSocialMap::Email);
}

std::string ZibasSocialMap::ToString() const {
    return "[ZibasSocialMap: SocialId=" + SocialId + ", UserId=" + UserId + ", Name=" + Name +
           ", PhotoUrl=" + PhotoUrl + ", Email=" + Email + "]";
}

void ZibasSocialMapManager::Initialize() {
    ReadLocal();
    SPFacebook::OnUserDataRequestCompleteAction.Add(this, &ZibasSocialMapManager::OnFBLogin);
}

void ZibasSocialMapManager::ReadLocal() {
    SocialIdMap = ZibJsonConvert::DeserializeObscuredPrefs<decltype(SocialIdMap)>(PP_KEY);
    SocialIdMapUpdated();
}

void ZibasSocialMapManager::DeleteLocal() {
    // The emptied table is then saved over the old one, so the entries don't come back with the
    // next ReadLocal.
    SocialIdMap.clear();
    SocialIdMapUpdated();
}

void ZibasSocialMapManager::SocialIdMapUpdated() {
    FriendIds.clear();
    UserIdMap.clear();
    for (const auto& [id, map] : SocialIdMap) {
        FriendIds.insert(map.UserId);
        // A Facebook entry replaces whatever the account has, another kind only fills a gap. With
        // "Facebook.1" and "Google.2" for one account, the first is kept and the second is logged
        // as "Google", without the id after the dot.
        if (!UserIdMap.contains(map.UserId) || IsFbMap(map))
            UserIdMap[map.UserId] = map;
        else
            ZibLog::Info("rejecting map: " + map.SocialId.substr(0, map.SocialId.find('.')));
    }
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, SocialIdMap);
}

void ZibasSocialMapManager::SocialMapsLoaded(const std::vector<ZibasSocialMap>& maps) {
    // Entries with a known social id are replaced, the others stay, so loading a part of the list
    // loses nothing.
    for (const ZibasSocialMap& map : maps)
        SocialIdMap[map.SocialId] = map;
    SocialIdMapUpdated();
}

std::vector<ZibasSocialMap> ZibasSocialMapManager::GetSocialMapsToUpload(bool forceUpload) {
    const SPFacebook& network = *SPFacebook::Instance();
    const std::string id = FacebookManager::Instance()->UserId();
    std::vector<ZibasSocialMap> maps;
    // Without both an id and a profile there is nothing to build, and the result is empty even
    // when forced.
    if (!id.empty() && network.s_CurrentUser) {
        const SocialUser& user = *network.s_CurrentUser;
        const ZibasSocialMap own{GetFbSocialId(id), Zibas::FireAuthId(), user.Name,
                                 SpareNetwork::GetProfilePicUrl(user), user.Email};
        const auto known = SocialIdMap.find(own.SocialId);
        // Any field that differs, such as a new name, makes the entry count as unknown again.
        if (forceUpload || known == SocialIdMap.end() || !(known->second == own))
            maps.push_back(own);
    }
    // Enters the player's own record at once, so an unforced second call with the same data
    // returns an empty list.
    SocialMapsLoaded(maps);
    return maps;
}

std::string ZibasSocialMapManager::GetUserId(const std::string& socialId) const {
    const auto found = SocialIdMap.find(socialId);
    return found == SocialIdMap.end() ? "" : found->second.UserId;
}

} // namespace orbrush
