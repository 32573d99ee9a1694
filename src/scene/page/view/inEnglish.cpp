#include "scene/page/view/inEnglish.h"

#include "engine/registry.h"
#include "i18n/Phrases.h"
#include "scene/page/words.h"

#include <map>

namespace page {
namespace {
struct EnglishTexts {
    EnglishTexts() {
        forEachTranslation(
            [this](const Value& own, const Value& english) { known.try_emplace(filled(own), filled(english)); });
    }

    std::map<std::string, std::string> known;    // by what a page shows
};
}

std::string inEnglish(const std::string& shown) {
    const auto& known = module<EnglishTexts>().known;
    const auto found = known.find(shown);
    return found == known.end() ? shown : found->second;
}
}
