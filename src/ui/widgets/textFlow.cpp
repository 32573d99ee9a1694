#include "ui/widgets/textFlow.h"

#include "engine/display/lineBreaks.h"

#include <algorithm>

namespace {
constexpr std::string_view imageLetter = "\uFFFC";    // holds the place of an image in the text

// A part of the text, of one piece.
struct Run {
    std::size_t piece, begin, end;
    float x;
};

class Lines {
public:
    Lines(Group& filled, const std::vector<InlinePiece>& of, const TextFlow& by)
        : group(filled), pieces(of), flow(by), style(by.style) {
        style.width = 0;
        blank = widthOf("| |") - widthOf("||");
        for (const InlinePiece& piece : pieces) {
            starts.push_back(all.size());
            all += piece.image ? imageLetter : piece.text;
        }
    }

    Size layOut() {
        std::size_t begin = 0;
        for (const std::size_t end : lineBreaksIn(all)) {
            addWord(begin, end);
            if (all[end - 1] == '\n') finishLine();
            begin = end;
        }
        addWord(begin, all.size());
        finishLine();
        return size;
    }

private:
    float widthOf(const std::string& text) const { return Text(text, style).width(); }
    std::string textOf(const Run& run) const { return all.substr(run.begin, run.end - run.begin); }
    bool isTooWide(float width) const { return flow.style.width > 0 && x + width > flow.style.width; }

    std::vector<Run> runsOf(std::size_t begin, std::size_t end, float& width) const {
        std::vector<Run> runs;
        while (begin < end) {
            const auto next = std::ranges::upper_bound(starts, begin);
            const std::size_t runEnd = next == starts.end() ? end : std::min(end, *next);
            runs.push_back({std::size_t(next - starts.begin()) - 1, begin, runEnd, width});
            const DisplayPtr& image = pieces[runs.back().piece].image;
            width += image ? image->contentWidth() : widthOf(textOf(runs.back()));
            begin = runEnd;
        }
        return runs;
    }

    // With the marks that stand on it.
    std::size_t letterEnd(std::size_t at) const {
        do at += letterAt(all, at).length;
        while (at < all.size() && isMark(letterAt(all, at).letter));
        return at;
    }

    // A line may end behind it, but not inside, unless it is wider than a line. Blanks at the end of a line take no room.
    void addWord(std::size_t begin, std::size_t end) {
        const std::string_view word = std::string_view(all).substr(begin, end - begin);
        const std::size_t length = word.find_last_not_of(" \n") + 1, wordEnd = begin + length;
        if (!place(begin, wordEnd, false))
            for (std::size_t at = begin, next; at < wordEnd; at = next) place(at, next = letterEnd(at), true);
        x += blank * float(std::ranges::count(word.substr(length), ' '));
    }

    // On this line or on the next. Tells whether it did: what fits on none it places only if it must.
    bool place(std::size_t begin, std::size_t end, bool must) {
        float width = 0;
        const std::vector<Run> runs = runsOf(begin, end, width);
        if (x > 0 && isTooWide(width)) finishLine();
        if (isTooWide(width) && !must) return false;
        for (const Run& run : runs)
            if (!line.empty() && line.back().piece == run.piece) line.back().end = run.end;
            else line.push_back({run.piece, run.begin, run.end, x + run.x});
        x += width;
        if (!runs.empty()) lineWidth = x;
        return true;
    }

    void finishLine() {
        float height = Text("A", style).height();
        std::vector<DisplayPtr> objects;
        for (const Run& run : line) {
            const InlinePiece& piece = pieces[run.piece];
            style.colour = piece.colour;
            objects.push_back(piece.image ? piece.image : std::make_shared<Text>(textOf(run), style));
            objects.back()->setAnchor(0, 0.5f);
            objects.back()->x = run.x - flow.anchorX * lineWidth;
            height = std::max(height, objects.back()->contentHeight());
        }
        if (size.height > 0) size.height += flow.lineSpace;
        for (const DisplayPtr& object : objects) {
            object->y = size.height + height / 2;
            group.insert(object);
        }
        size = {std::max(size.width, lineWidth), size.height + height};
        line.clear();
        x = lineWidth = 0;
    }

    Group& group;
    const std::vector<InlinePiece>& pieces;
    const TextFlow& flow;
    TextStyle style;
    float blank;
    std::string all;                    // the text of all pieces
    std::vector<std::size_t> starts;    // of the pieces in it
    Size size{};
    std::vector<Run> line;
    float x = 0, lineWidth = 0;    // of the line that is being filled, with and without the blanks at its end
};
}

Size layOut(Group& group, const std::vector<InlinePiece>& pieces, const TextFlow& flow) {
    const float lineHeight = Text("A", flow.style).height();
    for (const InlinePiece& piece : pieces)
        if (piece.image) piece.image->setScale(std::min(1.f, lineHeight / piece.image->height()));
    const Size size = Lines(group, pieces, flow).layOut();
    for (const DisplayPtr& child : group.children()) child->y -= flow.anchorY * size.height;
    return size;
}
