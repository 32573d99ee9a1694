// A template of the text tables on the screen: "Reach #{score}# points". The pieces between two "#" have their own
// values and colours.
#pragma once
#include "ui/widgets/textFlow.h"
#include "value/value.h"

#include <map>

// What takes the place of "{name}": a text or a number in its colour, or an image that stands in the line.
struct Replacement {
    Value text = {};
    Colour colour = Colour::ink;
    DisplayPtr image = {};
};
// By name. Where one name has several entries, the n-th place takes the n-th:
// {{"num", {5, Colour::reached}}, {"name", {"Ann", Colour::body}}}.
using ReplaceTxt = std::multimap<std::string, Replacement>;

struct TemplateText {
    std::string strs;
    ReplaceTxt replaceTxt = {};
    Colour txtColor = Colour::ink;    // of what stands outside the marks
    float txtSize = 20;
    float width = 0, height = 0;    // lines wrap at the width, and the text shrinks to the height; 0: free
    float txtAnchorX = 0.5f, txtAnchorY = 0.5f;
    float yOffset = 0;
    std::string lineMark = {};    // begins a new line, besides "\n"
    float lineSpace = 0;          // between lines, beyond their own height
    TextStyle look = {};          // bold, outline, gradient
};

// Cuts the template first and fills every place once, so that marks inside a value are only text.
std::vector<InlinePiece> filledPieces(const std::string& text, const ReplaceTxt& replaceTxt, Colour colour);

class FilledText : public Group {
public:
    explicit FilledText(TemplateText text);

    void updateTxt(const std::string& name, const Value& value);    // in all its places

private:
    void build();

    TemplateText shown;
};
