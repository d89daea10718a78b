#include "platform/network/network.h"

#include "engine/app/application.h"
#include "engine/net/http_client.h"
#include "platform/back_end/service_line.h"

#include <ifaddrs.h>
#include <memory>
#include <net/if.h>
#include <sys/socket.h>

namespace orbrush {
namespace {

bool IsConnected(const ifaddrs& interface) {
    const int family = interface.ifa_addr ? interface.ifa_addr->sa_family : AF_UNSPEC;
    const unsigned flags = interface.ifa_flags;
    return (family == AF_INET || family == AF_INET6) && (flags & IFF_RUNNING) && !(flags & IFF_LOOPBACK);
}

} // namespace

bool HasNetwork() {
    if (!App().http->IsOnline())
        return false;
    if (App().options.makeTransport) // what stands in for the network is always there
        return true;
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
        return true; // can't tell: requests will show
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> all(first, freeifaddrs);
    for (const ifaddrs* each = first; each; each = each->ifa_next)
        if (IsConnected(*each))
            return true;
    return false;
}

bool HasServiceHere() {
    const ServiceLine& line = App().Service<ServiceLine>();
    return App().http->IsOnline() && line.IsOwn() && !line.Address().empty();
}

} // namespace orbrush
