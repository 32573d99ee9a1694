/*
 * Judges and shortens the names that players type. A limit comes from the environment
 * configuration by kind and language, and `fits` tests a name against it both in characters and in
 * width. `judgeNameLength` tells the player why a name is refused, while `clippedName` silently
 * cuts it with the same test, so the two agree on what fits.
 */
#include "engine/display/lineBreaks.h"
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "tools/text.h"

#include <algorithm>
#include <array>

namespace {
Value ofLanguage(const Value& values) {
    const Value own = values[switches().LANGUAGE];
    return own ? own : values["en"];
}

// A number from 1 to 5 picks from the list, 1 being the nickname. Anything else is taken as the
// name of the configuration entry itself, and a text is never read as a number. New names belong
// at the end, since callers pass positions.
Value limitOf(const Value& kind) {
    static constexpr std::array names{"MaxNicknameLengthDict", "AllianceNameLengthDict", "PrinceNameLengthDict",
        "CrossSiegelordTagPointTextLengthDict", "PetNameTextLengthDict2"};
    const std::int64_t number = kind.kind() == Value::Kind::text ? 0 : kind.integer();
    const bool isListed = number > 0 && number <= std::int64_t(names.size());
    return ofLanguage(dataMod().getEnvCfg(isListed ? names[std::size_t(number - 1)] : kind.text()));
}

// How many letters wide a character of the language is.
std::int64_t characterWidth() {
    constexpr std::int64_t widest = 99;
    const Value served = dataMod().getEnvCfg("CharacterWidthDict");
    const Value width = ofLanguage(
        served ? served : Value{{"zh-cn", 2}, {"en", 1}, {"th-la", 1}, {"zh-tw", 2}, {"ko-kr", 2}, {"ja-jp", 2}});
    // A served table replaces the built-in one as a whole. A language found in neither way counts
    // as width 1, and the cap keeps the product in `fits` small.
    return std::min(width.integer(1), widest);
}

// What nobody sees: blanks, and the signs without a width that only join, part or turn what stands beside them.
bool isUnseen(char32_t code) {
    static constexpr std::pair<char32_t, char32_t> ranges[] = {{0x00, 0x20}, {0x7F, 0xA0}, {0xAD, 0xAD}, {0x34F, 0x34F},
        {0x61C, 0x61C}, {0x115F, 0x1160}, {0x1680, 0x1680}, {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x2000, 0x200F},
        {0x2028, 0x202F}, {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164}, {0xFE00, 0xFE0F},
        {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFB}, {0x1BCA0, 0x1BCA3}, {0x1D173, 0x1D17A},
        {0xE0000, 0xE0FFF}};
    return std::ranges::any_of(
        ranges, [code](const auto& range) { return range.first <= code && code <= range.second; });
}

// With a limit of 6 and a character width of 2, a name may have 6 characters and a width of 12;
// exceeding either one refuses it. Without a configured limit everything fits.
bool fits(const std::string& name, const Value& kind) {
    const Value limit = limitOf(kind);
    if (!limit) return true;
    const TextLength length = getStringLen(name);
    return length.characters <= limit.integer() && length.width <= limit.integer() * characterWidth();
}

bool refuse(const char* table, const char* text) {
    Module::toast(table, text);
    return false;
}
}

bool LoginMod::judgeNameLength(const std::string& name, const Value& kind) const {
    // Has to come first: `all_of` is true for no letters at all, so an empty name would otherwise
    // get the message for blanks.
    if (name.empty()) return refuse("CHAT", "TIPS_2");
    if (std::ranges::all_of(lettersOf(name), isUnseen)) return refuse("CHAT", "TIPS_3");
    return fits(name, kind) || refuse("PRINCE", "NUM_UP_LIMIT");
}

std::string LoginMod::clippedName(const std::string& name, const Value& kind) const {
    std::string clipped = name;
    // Drops whole letters from the end by their size in bytes, so a three-byte UTF-8 character is
    // never cut in half. It stops at the first length that fits, or with an empty name.
    for (std::vector<std::string> letters = ustring(name); !letters.empty() && !fits(clipped, kind); letters.pop_back())
        clipped.resize(clipped.size() - letters.back().size());
    return clipped;
}
