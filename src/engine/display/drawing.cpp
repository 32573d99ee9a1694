#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "engine/display/Mask.h"
#include "engine/display/Text.h"
#include "engine/display/shapes.h"

void Group::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    const Transform inwards = toContent * inner();
    for (const DisplayPtr& child : inside)
        if (child->isVisible && child->alpha > 0)
            child->draw(painter, inwards * child->transform(), shownAlpha * child->alpha);
}
void Container::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    Group::draw(painter, toContent, shownAlpha);
}
void MaskedGroup::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    Group::draw(painter, toContent, shownAlpha);
}
void Rect::draw(Painter&, const Transform&, float) const {}
void Line::draw(Painter&, const Transform&, float) const {}

Image::Image(PictureName name) : shown(std::move(name)) {}
Image::Image(PictureName name, float width, float height) : shown(std::move(name)), given{width, height} {}
void Image::setPicture(PictureName name) { shown = std::move(name); }
Size Image::size() const { return given; }
void Image::draw(Painter&, const Transform&, float) const {}

Panel::Panel(PictureName name, float width, float height) : shown(std::move(name)), box{width, height} {}
Panel::Panel(PictureName name, float width, float height, std::array<float, 4> given)
    : shown(std::move(name)), box{width, height}, borders(given) {}
void Panel::draw(Painter&, const Transform&, float) const {}

struct Text::Layout {};
Text::Text(std::string text, TextStyle style) : shown(std::move(text)), look(style) {}
Text::~Text() = default;
void Text::setText(std::string text) { shown = std::move(text); }
void Text::setStyle(TextStyle style) { look = style; }
Size Text::size() const { return {look.size * float(shown.size()) / 2, look.size * 1.35f}; }
void Text::draw(Painter&, const Transform&, float) const {}
