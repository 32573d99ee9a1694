/*
 * Translates the sentence before filling in the values, so the translation still sees the
 * placeholders.
 */
#include "practice/phrased.h"

#include "i18n/Phrases.h"
#include "tools/text.h"

std::string phrased(const Value& english, const Value& values) {
    const Value sentence{{"Text", english}};
    phrases().translate(sentence);
    return extraStringGsub(sentence["Text"], values);
}
