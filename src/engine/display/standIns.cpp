/*
 * Chooses a rule of the skin by the words in a picture's name. wordsOf cuts the name into a set of
 * words, and skinRule returns the first rule in list order that fits them, so earlier rules win.
 * standInFor does this with the list of placeholders.
 */
#include "engine/display/standIns.h"

#include "engine/display/Pictures.h"

#include <algorithm>
#include <cctype>
#include <utility>

std::set<std::string> wordsOf(std::string name) {
    for (const char* ending : {".png", ".jpg"})
        if (name.ends_with(ending)) name.resize(name.size() - 4);
    std::set<std::string> words;
    std::string word;
    bool isInBraces = false, wasSmall = false, wasDigit = false;
    for (const char letter : name + '.') {    // the last word ends, too
        isInBraces = letter == '{' || (isInBraces && letter != '}');
        const bool isCapital = letter >= 'A' && letter <= 'Z', isSmall = letter >= 'a' && letter <= 'z';
        const bool isDigit = letter >= '0' && letter <= '9';
        const bool isPart = !isInBraces && (isCapital || isSmall || isDigit);
        // A word ends at a sign, at a capital behind a small letter, and between digits and
        // letters. "bigButton2{x}_off.png" gives big, button, 2 and off; capitals in a row stay
        // together, so "HUDIcon" is one word.
        if (!word.empty() && (!isPart || (isCapital && wasSmall) || isDigit != wasDigit))
            words.insert(std::exchange(word, {}));
        if (isPart) word += char(std::tolower(letter));
        wasSmall = isSmall;
        wasDigit = isDigit;
    }
    return words;
}

Value standInFor(const std::string& name) { return skinRule("placeholders", name); }

Value skinRule(const char* rules, const std::string& name, const std::set<std::string>& taken) {
    const std::set<std::string> words = wordsOf(name);
    for (const Value rule : pictures().skin()[rules].items()) {
        // Every group must have a word in the name, but one word of a group is enough. A rule
        // without groups fits any name.
        bool isMatch = taken.empty() || !taken.contains(rule["picture"].text());
        for (const Value group : rule["words"].items()) {
            bool isFound = false;
            for (const Value word : group.items()) isFound = isFound || words.contains(word.text());
            isMatch = isMatch && isFound;
        }
        if (isMatch) return rule;
    }
    return {};
}
