/*
 * Sets texts and images in lines within a group. layOut feeds the pieces to Lines one after
 * another; these are placed from the left, and a line is closed when it is full or the text
 * breaks. Only finish knows all the widths, so it moves everything to the anchor at the end.
 */
#include "ui/textFlow.h"

#include "engine/display/lineBreaks.h"

#include <algorithm>

namespace {
// For nothing but blanks npos + 1 wraps to 0, so the result is empty.
std::string withoutBlanks(const std::string& text) { return text.substr(0, text.find_last_not_of(' ') + 1); }

class Lines {
public:
    Lines(Group& filled, const TextFlow& by) : group(filled), flow(by) {
        TextStyle oneLine = flow.style;
        // Without a width Text does not wrap by itself, so measuring gives the true width.
        oneLine.width = 0;
        style = oneLine;
        lineHeight = Text("A", style).height();
    }

    void add(const InlinePiece& piece) {
        if (piece.image) return addImage(piece.image);
        style.colour = piece.colour;
        std::size_t at = 0;
        while (at < piece.text.size()) {
            const std::size_t end = std::min(piece.text.find('\n', at), piece.text.size());
            addText(piece.text.substr(at, end - at));
            // Each newline closes a line, even an empty one, so one at the very end adds an empty
            // line.
            if (end < piece.text.size()) next();
            at = end + 1;
        }
    }

    // To be called once, after the last piece. With anchorX 0.5 each line moves left by half its
    // own width, so all are centred on x = 0.
    Size finish() {
        next();
        const Size size{widest, lineY - flow.lineSpace};
        for (const auto& [object, line] : placed) {
            object->x -= flow.anchorX * widths[line];
            object->y -= flow.anchorY * size.height;
        }
        return size;
    }

private:
    void addText(const std::string& text);
    void addImage(const DisplayPtr& image) {
        const float height = image->contentHeight();
        if (height > lineHeight) image->setScale(image->xScale * lineHeight / height);
        if (x > 0 && isWide(image->contentWidth())) next();
        place(image, image->contentWidth());
    }
    float widthOf(const std::string& text) const { return Text(text, style).width(); }
    bool isWide(float width) const { return flow.style.width > 0 && x + width > flow.style.width; }
    void place(const DisplayPtr& object, float width) {
        group.insert(object);
        object->setAnchor(0, 0.5f);
        object->setXY(x, lineY + lineHeight / 2);
        // A line's width is stored only when it closes, so widths.size() is the index of the open
        // line.
        placed.emplace_back(object, widths.size());
        x += width;
    }
    void next() {
        widths.push_back(x);
        widest = std::max(widest, x);
        x = 0;
        lineY += lineHeight + flow.lineSpace;
    }

    Group& group;
    const TextFlow& flow;
    TextStyle style;
    float lineHeight = 0, x = 0, lineY = 0, widest = 0;
    std::vector<float> widths;    // of the lines
    std::vector<std::pair<DisplayPtr, std::size_t>> placed;
};

void Lines::addText(const std::string& text) {
    const std::vector<std::size_t> breaks = lineBreaksIn(text);
    std::size_t at = 0;
    while (at < text.size()) {
        // Blanks are dropped where a wrapped line begins, but not at the start of the text.
        if (x == 0 && at > 0) at = std::min(text.find_first_not_of(' ', at), text.size());
        std::size_t end = at;
        // Takes as many words as fit. The breaks must ascend and reach the end of the text, else
        // the search fails or the outer loop does not end.
        for (auto to = std::ranges::upper_bound(breaks, at); to != breaks.end(); ++to) {
            if (isWide(widthOf(withoutBlanks(text.substr(at, *to - at)))) && (end > at || x > 0)) break;
            end = *to;    // a word wider than the line stands alone
        }
        std::string part = text.substr(at, end - at);
        if (end < text.size()) part = withoutBlanks(part);
        if (!part.empty()) place(std::make_shared<Text>(part, style), widthOf(part));
        // If nothing fitted behind earlier pieces, `part` is empty and the same word is tried
        // again on the new line.
        if (end < text.size()) next();
        at = end;
    }
}
}

Size layOut(Group& group, const std::vector<InlinePiece>& pieces, const TextFlow& flow) {
    Lines lines(group, flow);
    for (const InlinePiece& piece : pieces) lines.add(piece);
    return lines.finish();
}
