/*
 * Asks the system and SDL about the device and gives the answers as plain strings or a path.
 */
#include "engine/device.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <algorithm>
#include <cctype>
#include <memory>

std::string deviceModel() {
    // Zeroed, so that the model is empty if `uname` fails.
    utsname names{};
    uname(&names);
    return names.machine;
}

std::string devicePlatform() { return SDL_GetPlatform(); }

std::string deviceLanguage() {
    // Only the first entry is used, the most preferred one. "pt" with the country "BR" becomes
    // "pt-br"; without a country the language stands alone.
    const std::unique_ptr<SDL_Locale, void (*)(void*)> preferred(SDL_GetPreferredLocales(), SDL_free);
    if (!preferred || !preferred->language) return {};
    std::string code = preferred->language;
    if (preferred->country) code += std::string("-") + preferred->country;
    std::ranges::transform(code, code.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    return code;
}

std::filesystem::path deviceFolder(const std::string& program) {
    // SDL also creates the folder if need be. An empty path means that there is none.
    const std::unique_ptr<char, void (*)(void*)> folder(SDL_GetPrefPath("", program.c_str()), SDL_free);
    return folder ? folder.get() : "";
}
