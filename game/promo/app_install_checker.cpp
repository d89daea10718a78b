#include "game/promo/app_install_checker.h"

#include "game/core/device/platform_utility.h"
#include "game/core/library_setting.h"
#include "game/core/net/download_image.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/services/config/config_downloader.h"
#include "game/ui/text/communicator.h"

#include <algorithm>

namespace orbrush {
namespace {

/// By the store that this build is made for; empty when it isn't sold there.
const std::string& GetPackage(const PromoApp& app) {
    return ZibLibSetting::IsAmazon() ? app.amazonPackage : app.package;
}

PromoApp::Status Check(const PromoApp& app) {
    const std::string& package = GetPackage(app);
    return package == Communicator::PACKAGE || ZibPlatformUtility::IsPackageInstalled(package)
               ? PromoApp::INSTALLED
               : PromoApp::NOT_INSTALLED;
}

} // namespace

void AppInstallChecker::Init() {
    ReadViewCount();
    UpdatePromoApps();
    ConfigDownloader::ConfigUpdated.Add(this, &AppInstallChecker::UpdatePromoApps);
}

// --- Which ones

void AppInstallChecker::UpdatePromoApps() {
    toPromote = ConfigDownloader::Instance()->config().toPromote;
    AllChecked = false;
}

/// Asks the device about one game a frame.
void AppInstallChecker::OnStep() {
    if (AllChecked)
        return;
    for (PromoApp& app : toPromote) {
        if (GetPackage(app).empty())
            continue;
        if (app.status == PromoApp::NONE) {
            app.status = Check(app);
            return;
        }
        if (app.status == PromoApp::NOT_INSTALLED && !CanPromoteContains(app))
            AddtoCanPromote(app);
    }
    AllChecked = true;
    if (!toPromoteNext)
        toPromoteNext = CalculateNextAppToPromote();
}

bool AppInstallChecker::CanPromoteContains(const PromoApp& app) const {
    return std::any_of(canPromote.begin(), canPromote.end(), [&](const PromoApp& known) {
        return known.iosId == app.iosId && known.package == app.package;
    });
}

void AppInstallChecker::AddtoCanPromote(const PromoApp& app) {
    const std::string folder = ConfigDownloader::Instance()->config().PromoAppDir;
    PromoApp& candidate = canPromote.emplace_back(app);
    candidate.status = PromoApp::NONE;
    for (std::vector<std::string>* urls : {&candidate.iconUrls, &candidate.interstitialUrls})
        for (std::string& url : *urls)
            url = folder + url;
}

// --- The next one

std::optional<PromoApp> AppInstallChecker::GetAppToPromote() {
    if (!toPromoteNext)
        toPromoteNext = CalculateNextAppToPromote();
    return toPromoteNext;
}

std::optional<PromoApp> AppInstallChecker::CalculateNextAppToPromote() {
    if (canPromote.empty())
        return std::nullopt;
    int total = 0;
    for (const PromoApp& app : canPromote)
        total += app.weightage;
    int draw = total > 0 ? App().random.Range(0, total) : 0;
    const auto hit = std::find_if(canPromote.begin(), canPromote.end(),
                                  [&](const PromoApp& app) { return (draw -= app.weightage) <= 0; });
    const PromoApp chosen = hit != canPromote.end() ? *hit : ZibRandom::pickRandom(canPromote);
    CacheApp(chosen);
    return chosen;
}

void AppInstallChecker::CacheApp(const PromoApp& app) const {
    for (const std::string& url : {GetLowestViewed(app.iconUrls), GetLowestViewed(app.interstitialUrls)})
        if (!url.empty())
            DownloadImage::Instance()->DownloadValid(url, nullptr);
}

// --- What was seen

void AppInstallChecker::ReadViewCount() {
    viewCount = ZibJsonConvert::DeserializeObscuredPrefs<decltype(viewCount)>(PP_KEY);
}

int AppInstallChecker::GetViewCount(const std::string& url) const {
    const auto found = viewCount.find(url);
    return found == viewCount.end() ? 0 : found->second;
}

std::string AppInstallChecker::GetLowestViewed(const std::vector<std::string>& urls) const {
    const auto lowest =
        std::min_element(urls.begin(), urls.end(), [this](const std::string& a, const std::string& b) {
            return GetViewCount(a) < GetViewCount(b);
        });
    return lowest == urls.end() ? "" : *lowest;
}

void AppInstallChecker::Viewed(const std::string& url) {
    ++viewCount[url];
    toPromoteNext.reset();
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, viewCount);
}

} // namespace orbrush
