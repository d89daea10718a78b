#include "platform/browser/browser.h"

#include "engine/base/log.h"
#include "platform/desktop/open_address.h"

namespace orbrush {

bool Browser::Open(const std::string& address) {
    // Addresses come from servers, too: anything but a page could start a program.
    if (!address.starts_with("https://") && !address.starts_with("http://")) {
        LogError("\"" + address + "\" is no web address");
        return false;
    }
    opened.push_back(address);
    return OpenAddress(address);
}

} // namespace orbrush
