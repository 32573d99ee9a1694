// The name of the variant on show, what it does and how long it lasts.
#pragma once
#include "classes/imageGuide/CodexOpening.h"
#include "engine/display/Text.h"
#include "ui/widgets/FilledText.h"

class CodexTexts : public Group {
public:
    explicit CodexTexts(const CodexOpening::Layout& pos);

    void show(const Value& itemId);

private:
    struct Line {
        std::shared_ptr<FilledText> text;
        const char* placeholder;
        float emptyWidth;
    };
    Line addLine(int entry, const char* placeholder);
    void fill(const Line& line, const std::string& value, float top) const;

    const Point start;
    std::shared_ptr<Text> name;
    Line wearEffectTxt, useTimeTxt;
};
