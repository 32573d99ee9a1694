#include "scene/mainUi/PrintLogDialog.h"

#include "engine/display/shapes.h"
#include "log/log.h"
#include "runtime/Switches.h"

PrintLogDialog::PrintLogDialog() {
    constexpr float boxWidth = 560, boxHeight = 240, edge = 8;
    setXY(0, SCREEN_H - boxHeight);
    auto ground = add<Rect>(boxWidth, boxHeight);
    ground->setAnchor(0, 0);
    ground->alpha = 0.7f;
    ground->onTap([this](const TapEvent&) {
        removeSelf();
        return true;
    });
    text = add<Text>(
        "", TextStyle{.size = 16, .colour = {255, 255, 255}, .width = boxWidth - 2 * edge, .align = TextStyle::left});
    text->setAnchor(0, 1);
    text->setXY(edge, boxHeight - edge);
    onFrame([this](double) { show(); });
}

void PrintLogDialog::show() {
    std::string lines;
    for (const std::string& line : recentLines()) lines += line + "\n";
    if (lines != text->text()) text->setText(lines);
}
