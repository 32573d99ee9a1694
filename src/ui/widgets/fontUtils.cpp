/*
 * Makes a text fit its room by giving up as little as possible. `fit` first shrinks the font to a
 * comfortable size, then wraps the lines if it may, shrinks on to the smallest size, lets words
 * break, and only at last cuts the text. Each attempt is measured by a fresh layout in `Room`,
 * where a width or height of 0 means no limit.
 */
#include "ui/widgets/fontUtils.h"

#include "engine/display/TextLayout.h"
#include "engine/display/lineBreaks.h"
#include "tools/numbers.h"
#include "ui/widgets/UiCommon.h"

#include <cmath>
#include <numeric>

namespace {
struct Room {
    Size size;
    std::size_t mostLines;

    // A text from outside may be endless, so what cannot fit in any case is not laid out.
    std::size_t mostLetters() const {
        constexpr float narrowestLetter = 3, lowestLine = 17;
        if (mostLines > 1 && size.height <= 0) return std::string::npos;
        const float lines = mostLines > 1 ? std::ceil(size.height / lowestLine) : 1;
        // An upper bound: a room of 300 by 60 has at most 4 lines of 100 letters, so 401 are kept.
        // The one extra lets a text that is too long still be seen as too long.
        return size.width > 0 ? std::size_t(size.width / narrowestLetter * lines) + 1 : std::string::npos;
    }

    bool holds(const std::string& text, const TextStyle& style) const {
        const TextLayout laidOut(text, style);
        return isWithin(laidOut) && !laidOut.breaksWord;
    }
    bool holdsBroken(const std::string& text, const TextStyle& style) const { return isWithin({text, style}); }

private:
    bool isWithin(const TextLayout& laidOut) const {
        return (size.width <= 0 || laidOut.size.width <= size.width) &&
               (size.height <= 0 || laidOut.size.height <= size.height) && laidOut.lines.size() <= mostLines;
    }
};

bool shrinksInto(const Room& room, const std::string& text, TextStyle& style, float smallest) {
    // On failure `style` is left at the smallest size tried, and `fit` goes on from there.
    while (!room.holds(text, style)) {
        if (style.size <= smallest) return false;
        style.size = std::max(smallest, style.size - 1);
    }
    return true;
}

// Cuts between whole letters, not bytes, and adds the ellipsis only if something was left out.
std::string beginning(const std::string& text, std::size_t letters) {
    std::size_t end = 0;
    while (end < text.size() && letters-- > 0) end += letterAt(text, end).length;
    return end < text.size() ? text.substr(0, end) + "…" : text;
}

// One letter stays in any case.
std::string longestPart(const Room& room, const std::string& text, const TextStyle& style) {
    // Halves the range between a length taken to fit and one that does not; `fit` has already
    // found the whole text too long. With 10 letters and room for 6 it tries 5, 7 and 6.
    std::size_t fits = 1, tooMany = lettersOf(text).size();
    while (fits + 1 < tooMany) {
        const std::size_t tried = std::midpoint(fits, tooMany);
        (room.holdsBroken(beginning(text, tried), style) ? fits : tooMany) = tried;
    }
    return beginning(text, fits);
}

TextStyle::Align sideOf(float anchor) {
    return anchor == 0 ? TextStyle::left : anchor == 1 ? TextStyle::right : TextStyle::center;
}

void fit(Text& text, const Room& room) {
    text.setText(beginning(text.text(), room.mostLetters()));
    TextStyle style = text.style();
    if (!shrinksInto(room, text.text(), style, comfortableFont)) {
        // A text that has a wrapping width of its own keeps it.
        if (style.width == 0 && room.mostLines > 1 && room.size.width > 0) {
            style.width = room.size.width;
            style.align = sideOf(text.anchorX);
        }
        if (!shrinksInto(room, text.text(), style, smallestFont) && !room.holdsBroken(text.text(), style))
            text.setText(longestPart(room, text.text(), style));
    }
    text.setStyle(style);
}
}

void fontAdaptation(Text& text, Size room) { fit(text, {room, std::numeric_limits<std::size_t>::max()}); }

void shorten(Text& text, float room) { fit(text, {{room, 0}, 1}); }

void rewrite(Text& text, const std::string& words, const TextStyle& style, Size room) {
    text.setText(words);
    // Sets the full style again, so the fitting does not start from a size shrunk for earlier
    // words.
    text.setStyle(style);
    fontAdaptation(text, room);
}

void writeNumber(Text& text, std::int64_t number, const TextStyle& style, float room) {
    TextStyle fitted = style;
    const std::string whole = uiCommon().numberWithSeparator(number);
    const bool hasRoom = shrinksInto({{room, 0}, 1}, whole, fitted, std::min(style.size, comfortableFont));
    text.setText(hasRoom ? whole : numericConversion(number));
    // The short form gets the given style, as `fitted` has by then been shrunk in vain for the
    // long one.
    text.setStyle(hasRoom ? fitted : style);
}
