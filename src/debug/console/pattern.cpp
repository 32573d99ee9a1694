/*
 * Turns a pattern into pieces, each a set of accepted bytes with the number of times it may come,
 * and follows all possible matches through the text together. read() consumes the pattern from the
 * front, its helpers shortening one shared string_view. What they cannot read becomes nullopt, and
 * containsMatch() then answers false. All work is on bytes, so in UTF-8 text a "?" behind a
 * Chinese sign applies to its last byte only.
 */
#include "debug/console/pattern.h"

#include <algorithm>
#include <bitset>
#include <cctype>
#include <optional>
#include <vector>

namespace console {
namespace {
using Bytes = std::bitset<256>;

// With neither flag the piece comes exactly once; "+" sets repeats, "?" sets isOptional, and "*"
// and "-" set both.
struct Piece {
    Bytes accepted;
    bool isOptional = false, repeats = false;
};

// The text must not be empty. Unsigned, so that the byte can serve as an index into Bytes.
unsigned char take(std::string_view& rest) {
    const char first = rest.front();
    rest.remove_prefix(1);
    return static_cast<unsigned char>(first);
}

bool takeIf(std::string_view& rest, char sign) { return rest.starts_with(sign) && take(rest); }

Bytes classOf(unsigned char name) {
    constexpr std::pair<char, int (*)(int)> classes[] = {{'a', isalpha}, {'d', isdigit}, {'l', islower}, {'p', ispunct},
        {'s', isspace}, {'u', isupper}, {'w', isalnum}, {'x', isxdigit}};
    Bytes found;
    for (const auto& [letter, has] : classes) {
        if (letter != std::tolower(name)) continue;
        // Bytes from 128 on are in no class, and therefore in every capital one.
        for (int byte = 0; byte < 128; byte++) found[byte] = has(byte);
        return std::isupper(name) ? ~found : found;
    }
    // Any other sign stands for itself, as in "%." or "%%".
    return found.set(name);
}

// After its "[". A "]" that comes first belongs to the set.
std::optional<Bytes> takeSet(std::string_view& rest) {
    const bool isNegated = takeIf(rest, '^');
    Bytes found;
    do {
        // One byte to take and one more for the "]" at least; a set that is never closed ends
        // here.
        if (rest.size() < 2) return std::nullopt;
        const unsigned char first = take(rest);
        if (first == '%') found |= classOf(take(rest));
        else if (rest.size() > 1 && rest[1] != ']' && takeIf(rest, '-'))
            for (int last = take(rest), byte = first; byte <= last; byte++) found.set(byte);
        else found.set(first);
    } while (!takeIf(rest, ']'));
    return isNegated ? ~found : found;
}

std::optional<Bytes> takeBytes(std::string_view& rest) {
    const unsigned char first = take(rest);
    if (first == '[') return takeSet(rest);
    if (first == '%') return rest.empty() ? std::nullopt : std::optional(classOf(take(rest)));
    return first == '.' ? ~Bytes() : Bytes().set(first);
}

struct Pattern {
    bool isAtStart = false, isAtEnd = false;
    std::vector<Piece> pieces = {};
};

std::optional<Pattern> read(std::string_view rest) {
    Pattern pattern{.isAtStart = takeIf(rest, '^')};
    int open = 0;    // parentheses only have to pair up
    // A ")" without its "(" makes open negative, which ends the loop and fails the test below.
    while (!rest.empty() && open >= 0) {
        if (takeIf(rest, '(')) open++;
        else if (takeIf(rest, ')')) open--;
        else if (rest == "$") pattern.isAtEnd = takeIf(rest, '$');
        else if (const auto bytes = takeBytes(rest)) {
            // Both signs mean the same here: only whether a match exists is asked, not how long it
            // is.
            if (takeIf(rest, '*') || takeIf(rest, '-')) pattern.pieces.push_back({*bytes, true, true});
            else if (takeIf(rest, '+')) pattern.pieces.push_back({*bytes, false, true});
            else pattern.pieces.push_back({*bytes, takeIf(rest, '?')});
        } else return std::nullopt;
    }
    return open == 0 ? std::optional(pattern) : std::nullopt;
}
}

// Piece by piece it works out all the places at which a match can have arrived, so nothing is tried twice.
bool containsMatch(std::string_view text, std::string_view written) {
    const auto pattern = read(written);
    if (!pattern) return false;
    // reached[n] says that the pieces so far can end just before byte n. Without "^" a match may
    // start anywhere, so every place is open.
    std::vector<bool> reached(text.size() + 1, !pattern->isAtStart);
    reached[0] = true;
    for (const Piece& piece : pattern->pieces) {
        // An optional piece may be skipped, so the places already reached stay reached.
        std::vector<bool> next = piece.isOptional ? reached : std::vector<bool>(reached.size());
        // Must run upwards, as a repeating piece goes on from next[at]. For "^ab+$" in "abb", "a"
        // leads to place 1 and "b+" to 2 and then 3, the end.
        for (std::size_t at = 0; at < text.size(); at++)
            if ((reached[at] || (piece.repeats && next[at])) && piece.accepted[static_cast<unsigned char>(text[at])])
                next[at + 1] = true;
        reached = std::move(next);
    }
    return pattern->isAtEnd ? reached.back() : std::ranges::count(reached, true) > 0;
}
}
