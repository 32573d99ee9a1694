/*
 * Checks how an address is taken apart into host and port.
 */
#include "tools/urlUtils.h"

#include <gtest/gtest.h>

TEST(UrlUtilsTest, AnAddressNamesHostAndPort) {
    struct Case {
        const char *url, *host, *port;
    };
    // Without a port the scheme decides, 443 or 80. Colons in the query or inside [::1] do not
    // start a port.
    for (const auto& [url, host, port] : {Case{"http://game.example:8080/forward?a=1:2", "game.example", "8080"},
             Case{"https://game.example", "game.example", "443"}, Case{"http://[::1]/", "[::1]", "80"},
             Case{"http://[::1]:81", "[::1]", "81"}, Case{"", "", ""}}) {
        EXPECT_EQ(urlUtils::parse(url).host, host) << url;
        EXPECT_EQ(urlUtils::parse(url).port, port) << url;
    }
}
