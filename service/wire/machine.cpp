#include "service/wire/machine.h"

#include "engine/base/bytes.h"

#include <arpa/inet.h>

namespace orbrush::service {

std::string MachineAt(const std::string& address) {
    constexpr size_t NETWORK = 8; // bytes
    const std::string_view OLD_INSIDE_NEW("\0\0\0\0\0\0\0\0\0\0\xFF\xFF", 12);
    if (address == "127.0.0.1" || address == "::1")
        return {};
    std::string bytes(sizeof(in6_addr), '\0');
    if (inet_pton(AF_INET6, address.substr(0, address.find('%')).c_str(), bytes.data()) != 1)
        return address;
    if (!bytes.starts_with(OLD_INSIDE_NEW))
        return ToHex(bytes.substr(0, NETWORK));
    char old[INET_ADDRSTRLEN];
    return MachineAt(inet_ntop(AF_INET, &bytes[OLD_INSIDE_NEW.size()], old, sizeof old));
}

std::string NetworkOf(const std::string& machine) {
    constexpr size_t DIGITS = 12; // 48 bits
    return machine.find('.') == machine.npos ? machine.substr(0, DIGITS) : machine;
}

} // namespace orbrush::service
