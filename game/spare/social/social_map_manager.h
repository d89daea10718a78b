#pragma once

#include "engine/object/component.h"
#include "platform/social_network/social_network.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace orbrush {

/// Somebody of a social network, and who that is at the makers' service.
struct ZibasSocialMap {
    std::string SocialId, UserId, Name, PhotoUrl, Email;
    bool operator==(const ZibasSocialMap&) const = default;
    std::string ToString() const;
    static void Describe(Members& members);
};

/// Knows the accounts of the player's friends by their ids in social networks.
class ZibasSocialMapManager : public Component {
public:
    static constexpr const char* PP_KEY = "SocialIdMapKey";
    static constexpr const char *FACEBOOK_PREFIX = "Facebook.", *TWITTER_PREFIX = "Twitter.",
                                *GOOGLE_PREFIX = "Google.";

    std::map<std::string, ZibasSocialMap> SocialIdMap;
    std::map<std::string, ZibasSocialMap> UserIdMap; // one an account, if possible that of Facebook
    std::set<std::string> FriendIds;                 // accounts

    void Initialize();
    void ReadLocal();
    void DeleteLocal();
    void SocialMapsLoaded(const std::vector<ZibasSocialMap>& maps);
    /// The player's own, unless it is known already.
    std::vector<ZibasSocialMap> GetSocialMapsToUpload(bool forceUpload);
    /// Empty for an unknown one.
    std::string GetUserId(const std::string& socialId) const;

    static std::string GetFbSocialId(const std::string& id) { return FACEBOOK_PREFIX + id; }
    static std::string GetTwitterSocialId(const std::string& id) { return TWITTER_PREFIX + id; }
    static std::string GetNativeSocialId(const std::string& id) { return GOOGLE_PREFIX + id; }
    static bool IsFbMap(const ZibasSocialMap& map) { return map.SocialId.starts_with(FACEBOOK_PREFIX); }

private:
    void SocialIdMapUpdated();
    void OnFBLogin(const SocialResult&) { GetSocialMapsToUpload(false); }
};

} // namespace orbrush
