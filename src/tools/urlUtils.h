// Addresses of servers.
#pragma once
#include <string>
#include <string_view>

namespace urlUtils {
struct Address {
    std::string host, port;
};
Address parse(std::string_view url);    // without a port the one of its scheme
}
