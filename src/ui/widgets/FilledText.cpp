/*
 * Turns a template into inline pieces and lays them out to fit a height. filledPieces cuts the
 * text at pairs of "#" and passes each stretch to fill, which puts values in place of the names in
 * braces. One Filling goes through all stretches, so the places of a name are counted across the
 * whole template. build lays the pieces out, and updateTxt changes the stored values and builds
 * anew.
 */
#include "ui/widgets/FilledText.h"

namespace {
class Filling {
public:
    explicit Filling(const ReplaceTxt& by) : values(by) {}

    // The next value of that name; the last one serves all further places.
    const Replacement* take(const std::string& name) {
        auto [first, end] = values.equal_range(name);
        if (first == end) return nullptr;
        const int last = int(std::distance(first, end)) - 1;
        // With two entries the places take the indexes 0, 1, 1 and so on; entries of equal name
        // keep the order in which they were inserted.
        return &std::next(first, std::min(taken[name]++, last))->second;
    }

private:
    const ReplaceTxt& values;
    std::map<std::string, int> taken;
};

// A marked piece takes the colour of the value in it; without one it stands out all the same.
void fill(const std::string& text, bool isMarked, Colour colour, Filling& filling, std::vector<InlinePiece>& pieces) {
    InlinePiece piece{.colour = isMarked ? Colour::value : colour};
    std::size_t at = 0;
    while (at < text.size()) {
        // Without a "{" both searches end at npos, and the rest is taken as plain text.
        const std::size_t open = text.find('{', at), close = text.find('}', open);
        const Replacement* value = nullptr;
        if (close != std::string::npos) value = filling.take(text.substr(open + 1, close - open - 1));
        // A name without a value stays in the text, braces included.
        if (!value) {
            const std::size_t end = close == std::string::npos ? text.size() : close + 1;
            piece.text += text.substr(at, end - at);
            at = end;
            continue;
        }
        piece.text += text.substr(at, open - at);
        at = close + 1;
        // A piece has one colour, so the value also colours the marked words before it in the same
        // piece, and a later value there overrides an earlier one.
        if (isMarked) piece.colour = value->colour;
        if (!value->image) {
            piece.text += value->text.text();
            continue;
        }
        // An image ends the piece so far; the words after it go on in a new one of the same
        // colour.
        pieces.push_back(piece);
        pieces.push_back({.image = value->image});
        piece.text.clear();
    }
    pieces.push_back(piece);
}

std::string withLineMarks(std::string text, const std::string& mark) {
    // An empty mark would be found at every position, and the loop would not end. Stepping past
    // the new "\n" also lets a mark contain "\n" itself.
    if (!mark.empty())
        for (std::size_t at = 0; (at = text.find(mark, at)) != std::string::npos; at++)
            text.replace(at, mark.size(), "\n");
    return text;
}
}

std::vector<InlinePiece> filledPieces(const std::string& text, const ReplaceTxt& replaceTxt, Colour colour) {
    std::vector<InlinePiece> pieces;
    Filling filling(replaceTxt);
    std::size_t at = 0;
    while (at < text.size()) {
        const std::size_t open = text.find('#', at),
                          close = open == std::string::npos ? open : text.find('#', open + 1);
        // A "#" without a partner ends the cutting and stays in the text as it is.
        if (close == std::string::npos) break;
        fill(text.substr(at, open - at), false, colour, filling, pieces);
        fill(text.substr(open + 1, close - open - 1), true, colour, filling, pieces);
        at = close + 1;
    }
    fill(text.substr(at), false, colour, filling, pieces);
    std::erase_if(pieces, [](const InlinePiece& piece) { return piece.text.empty() && !piece.image; });
    return pieces;
}

FilledText::FilledText(TemplateText text) : shown(std::move(text)) { build(); }

void FilledText::build() {
    constexpr float smallest = 12;
    TextFlow flow{shown.look, shown.lineSpace, shown.txtAnchorX, shown.txtAnchorY};
    flow.style.size = shown.txtSize;
    flow.style.width = shown.width;
    const auto pieces = filledPieces(withLineMarks(shown.strs, shown.lineMark), shown.replaceTxt, shown.txtColor);
    Group aside;    // an image that is cleared away could not be used again
    // At least one round; a height of 0 never shrinks the text. From size 20 it tries 19, 18 and
    // so on to 12, and the layout at 12 stays even if it is still too high.
    do {
        for (const InlinePiece& piece : pieces)
            if (piece.image) aside.insert(piece.image);
        clear();
    } while (layOut(*this, pieces, flow).height > shown.height && shown.height > 0 && --flow.style.size >= smallest);
    for (const DisplayPtr& child : children()) child->y += shown.yOffset;
}

void FilledText::updateTxt(const std::string& name, const Value& value) {
    auto [first, end] = shown.replaceTxt.equal_range(name);
    // Each entry keeps its colour. One with an image goes on showing it, since fill reads the text
    // only where there is no image.
    for (; first != end; ++first) first->second.text = value;
    build();
}
