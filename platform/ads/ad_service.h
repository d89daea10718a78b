#pragma once

#include "engine/object/signal.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

struct AdError {
    static constexpr int BLOCKED = 0, INVALID_REQUEST = 1, NO_NETWORK = 2, NO_FILL = 3, NOT_READY = 4;
    int code;
    std::string message;
};

/// What one showing earns.
struct AdValue {
    enum Precision { Unknown, Estimated, PublisherProvided, Precise };
    int64_t micros = 0; // millionths
    std::string currency = "USD";
    Precision precision = Unknown;
};

/// An advertisement that was loaded and fills the screen once.
class FullScreenAd {
public:
    enum class Kind { Video, Interstitial, AppOpen };
    explicit FullScreenAd(Kind kind) : kind(kind) {}

    const Kind kind;
    std::string adapter; // the class that fetched it from another network; empty: nobody did

    bool isForReward = true; // else a video promises nothing, and can be left like the others while it runs

    bool CanShow() const { return !wasShown; }
    /// Ends with `closed`, or with `failed`.
    static void Show(const std::shared_ptr<FullScreenAd>& ad);

    Signal<> opened, impression, clicked, closed;
    Signal<> rewarded; // a video was seen to its end
    Signal<const AdError&> failed;
    Signal<const AdValue&> paid;

private:
    bool wasShown = false;
};

/// Fetches advertisements from those who pay for them. Nobody does here: in their place it shows places of
/// the game's own world, the templates of the folder ad_designs, and says so on each. Reached by
/// App().Service<AdService>().
class AdService {
public:
    /// Another network that can be asked.
    struct Adapter {
        std::string name;
        bool isReady;
        std::string description;
    };
    using Started = std::function<void(const std::optional<std::vector<Adapter>>&)>; // none: it can't
    void Start(bool isForChildren, Started done);

    /// Gives one of the two.
    using Loaded = std::function<void(const std::shared_ptr<FullScreenAd>&, const std::optional<AdError>&)>;
    void Load(FullScreenAd::Kind kind, const std::string& unitId, Loaded done);

    /// What speaks against getting one now.
    static std::optional<AdError> WhyNone(const std::string& unitId);

    bool isMuted = false; // all that is shown

    /// In turn, so that nobody sees the same one twice in a row.
    std::string NextDesign();

private:
    int nextDesign = -1;
};

} // namespace orbrush
