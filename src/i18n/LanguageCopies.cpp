#include "i18n/LanguageCopies.h"

#include "config/Switches.h"
#include "i18n/ListedCopies.h"
#include "i18n/ProbedCopies.h"
#include "log/log.h"

#include <algorithm>

bool isLanguageCode(const std::string& text) {
    const auto isAllowed = [](char letter) {
        return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || letter == '-';
    };
    return !text.empty() && std::ranges::all_of(text, isAllowed);
}

namespace {
struct Current {
    std::unique_ptr<LanguageCopies> copies;

    void load() {
        std::string language = switches().LANGUAGE;
        if (!isLanguageCode(language)) {
            report("no language code: " + language);
            language = switches().ASSEMBLE_PACKAGE;
        }
        if (switches().BUILDVER) copies = std::make_unique<ListedCopies>(language);
        else copies = std::make_unique<ProbedCopies>(language);
    }
};
}

LanguageCopies& languageCopies() { return *module<Current>().copies; }
