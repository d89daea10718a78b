#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"

#include <optional>
#include <string>

namespace orbrush {

struct HttpReply;
class Members;

/// The country from which this device reaches the internet. Asked for at most every 15 days.
class ZibIpReader : public ZibSingleton<ZibIpReader> {
public:
    static constexpr Notice<> OnCountryUpdate;

    // Empty until it is known.
    std::string CountryCodeISO2() const { return Known().CountryCode; }
    std::string CountryName() const { return Known().CountryName; }
    std::string RegionName() const { return Known().RegionName; }

    void Init() override;
    void RefreshPause() override { StartFetching(5); }
    void Save() override;

private:
    static constexpr int CLIENT_TIMEOUT = 15;
    static constexpr const char* EVENT_FETCH_IP = "ZibIpReader.EVENT_FETCH_IP";
    static constexpr const char* PP_RESULT_KEY = "ZibIpReader.PP_RESULT_KEY";

    struct Response {
        std::string CountryName, CountryCode, RegionName;
        bool IsSuccess() const { return !CountryCode.empty(); }
        static void Describe(Members& members);
    };

    Response Known() const { return result && result->IsSuccess() ? *result : Response(); }
    void StartFetching(float delay);
    Routine Fetch(float delay);
    void Answered(const HttpReply& reply);

    std::optional<Response> result;
    RoutineHandle cor;
    int request = 0; // under way
};

} // namespace orbrush
