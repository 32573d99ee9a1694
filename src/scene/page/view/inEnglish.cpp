/*
 * Finds the English for a text that a page shows, in a map that the constructor fills from all
 * translations. Both languages go through `filled`, so that a key reads as the page shows it,
 * without "#". A text that is not in the map comes back unchanged.
 */
#include "scene/page/view/inEnglish.h"

#include "engine/registry.h"
#include "i18n/Phrases.h"
#include "scene/page/words.h"

#include <map>

namespace page {
namespace {
struct EnglishTexts {
    EnglishTexts() {
        forEachTranslation([this](const Value& own, const Value& english) {
            const std::string text = filled(english);
            Meant& meant = known[filled(own)];
            if (meant.first.empty()) meant.first = text;
            // Two English texts with one translation give "Ranking Leaderboard "; the blank keeps
            // their words apart.
            meant.all += text + " ";
        });
    }

    struct Meant {
        std::string first, all;
    };
    std::map<std::string, Meant> known;    // by what a page shows
};
}

std::string inEnglish(const std::string& shown) {
    const auto& known = module<EnglishTexts>().known;
    const auto found = known.find(shown);
    return found == known.end() ? shown : found->second.first;
}

std::string wordsInEnglish(const std::string& shown) {
    const auto& known = module<EnglishTexts>().known;
    const auto found = known.find(shown);
    return found == known.end() ? shown : found->second.all;
}
}
