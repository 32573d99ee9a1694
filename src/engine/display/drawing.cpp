#include "engine/display/MaskedGroup.h"
#include "engine/display/Text.h"

void MaskedGroup::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    Group::draw(painter, toContent, shownAlpha);
}

struct Text::Layout {};
Text::Text(std::string text, TextStyle style) : shown(std::move(text)), look(style) {}
Text::~Text() = default;
void Text::setText(std::string text) { shown = std::move(text); }
void Text::setStyle(TextStyle style) { look = style; }
Size Text::size() const { return {look.size * float(shown.size()) / 2, look.size * 1.35f}; }
void Text::draw(Painter&, const Transform&, float) const {}
