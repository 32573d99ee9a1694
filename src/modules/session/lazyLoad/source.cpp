#include "modules/session/lazyLoad/source.h"

#include "runtime/Switches.h"
#include "tools/text.h"

#include <algorithm>
#include <array>

std::string listVersion() {
    const Updater& updater = switches().UPDATER;
    return updater.LAZY_LOAD_VERSION.empty() ? updater.VERSION : updater.LAZY_LOAD_VERSION;
}

std::string downloadAddress(const std::string& path) {
    static constexpr char digits[] = "0123456789ABCDEF";
    static constexpr std::string_view plain = "-._~/";
    std::string encoded;
    for (const char letter : path) {
        const auto byte = static_cast<unsigned char>(letter);
        if (std::isalnum(byte) || plain.find(letter) != plain.npos) encoded += letter;
        else encoded += {'%', digits[byte / 16], digits[byte % 16]};
    }
    return switches().UPDATER.URL + "lazyRes/" + listVersion() + "/" + encoded;
}

bool mayBeStored(const std::string& path) {
    static constexpr std::array own{"gLocalConfig.data", "preLocalConfig.data", "account.key", "device.id", "notes.log",
        "tpsFileDocument", "scfg", "stb", "lazy"};
    constexpr std::string_view foreign("\\:\0", 3);    // separators and drives of other systems, and the end of a name
    const std::vector<std::string> parts = split(path, "/");
    const bool leadsAway =
        std::ranges::any_of(parts, [](const auto& part) { return part.empty() || part == "." || part == ".."; });
    // With an ending the name is that of the file in which a new version is written, or a damaged one kept.
    const bool isOwn = std::ranges::any_of(
        own, [&](const std::string& name) { return parts[0] == name || parts[0].starts_with(name + "."); });
    return !leadsAway && path.find_first_of(foreign) == path.npos && !isOwn && !path.ends_with(partEnding);
}
