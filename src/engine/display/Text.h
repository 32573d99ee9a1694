// Text in every language of the client.
#pragma once
#include "engine/display/Colour.h"
#include "engine/display/DisplayObject.h"

#include <optional>
#include <string>

struct TextStyle {
    float size = 20;
    Colour colour = Colour::ink;
    float width = 0;    // lines wrap at it; 0: one line
    enum Align { left, center, right } align = center;
    bool isBold = false;
    enum Face { text, title } face = text;
    std::optional<Colour> outline = {};    // none: only where the ground asks for one
    float outlineWidth = 2;
    std::optional<Colour> bottomColour = {};    // a gradient from `colour` down to this one
    bool operator==(const TextStyle&) const = default;
};

struct TextLayout;
class Label;

class Text : public DisplayObject {
public:
    explicit Text(std::string text, TextStyle style = {});
    ~Text() override;

    const std::string& text() const { return shown; }
    void setText(std::string text);
    const TextStyle& style() const { return look; }
    void setStyle(TextStyle style);

    Size size() const override;    // known at once
    void draw(Painter& painter, const Transform& toContent, float shownAlpha) const override;

private:
    const TextLayout& lines() const;
    void forget();

    std::string shown;
    TextStyle look;
    // Made when they are needed first, and again after a change.
    mutable std::unique_ptr<const TextLayout> layout;
    mutable std::unique_ptr<const Label> label;
};
