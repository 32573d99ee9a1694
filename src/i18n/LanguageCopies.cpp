/*
 * Chooses how the copies of the current language are found, and replaces the object when the
 * language changes.
 */
#include "i18n/LanguageCopies.h"

#include "i18n/ListedCopies.h"
#include "i18n/ProbedCopies.h"
#include "log/log.h"
#include "runtime/Switches.h"

#include <algorithm>

bool isLanguageCode(const std::string& text) {
    // Without dots, slashes or digits a code can't leave its folder: "pt-pt" passes, "../en"
    // doesn't.
    const auto isAllowed = [](char letter) {
        return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || letter == '-';
    };
    return !text.empty() && std::ranges::all_of(text, isAllowed);
}

namespace {
struct Current {
    std::string language;
    std::unique_ptr<LanguageCopies> copies;
};

std::unique_ptr<LanguageCopies> copiesOf(std::string language) {
    if (!isLanguageCode(language)) {
        report("no language code: " + language);
        language = switches().ASSEMBLE_PACKAGE;
    }
    // With BUILDVER set the lists of the build are used, otherwise the loose files are probed.
    if (switches().BUILDVER) return std::make_unique<ListedCopies>(language);
    return std::make_unique<ProbedCopies>(language);
}
}

LanguageCopies& languageCopies() {
    // The language is compared as it was given, before a refused code is replaced, so that such a
    // code is reported once and not on each call. A change destroys the former object: don't keep
    // the returned reference.
    Current& current = module<Current>();
    // The first screen is there before the publisher's layer tells the language.
    if (!current.copies || current.language != switches().LANGUAGE)
        current.copies = copiesOf(current.language = switches().LANGUAGE);
    return *current.copies;
}
