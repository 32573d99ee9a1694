/*
 * Takes the port from the scheme first, then cuts off scheme and path, and lets a port in the
 * address replace it.
 */
#include "tools/urlUtils.h"

urlUtils::Address urlUtils::parse(std::string_view url) {
    const std::size_t scheme = url.find("://");
    // "https" is tested first because it also begins with "http". Other schemes have no default
    // port.
    std::string port = url.starts_with("https") ? "443" : url.starts_with("http") ? "80" : "";
    if (scheme != url.npos) url.remove_prefix(scheme + 3);
    url = url.substr(0, url.find_first_of("/?#"));
    const std::size_t colon = url.rfind(':');
    // The colons of [::1] belong to the host.
    const bool namesPort = colon != url.npos && url.find(']', colon) == url.npos;
    if (namesPort) port = url.substr(colon + 1);
    return {std::string(url.substr(0, namesPort ? colon : url.npos)), port};
}
