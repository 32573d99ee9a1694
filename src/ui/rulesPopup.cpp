#include "configs/CfgManager.h"
#include "ui/GameUi.h"
#include "ui/ScrollView.h"
#include "ui/UiCommon.h"

std::shared_ptr<PopupBox> GameUi::createRulesPopup(const Value& rules, const ReplaceTxt& replaceTxt) {
    constexpr float top = 48, side = 40, foot = 24, betweenSections = 20, betweenRules = 8;
    const Value record = rules.isTable() ? rules : cfgManager().contents("RULE")[rules];
    const BoxFrame frame{.title = record["RULE_INTRODUCE_TITLE"].text(), .useStackPopup = true};
    auto box = createPopupBoxBg(frame);
    const float width = frame.width - 2 * side;
    auto list = box->content()->add<ScrollView>(ScrollArea{
        .left = side, .top = top, .width = width, .height = frame.height - top - foot, .bottomPadding = foot});
    float y = 0;
    const auto add = [&](const Value& text, int colour, TextStyle::Face face, float gap) {
        auto line = uiCommon().mulColorText2({.strs = text.text(),
            .replaceTxt = replaceTxt,
            .txtColor = colour,
            .width = width,
            .txtAnchorX = 0,
            .txtAnchorY = 0,
            .look = {.face = face}});
        list->content()->insert(line);
        line->y = y;
        y += line->height() + gap;
    };
    for (const Value& section : record["RULE_INTRODUCE"].items()) {
        add(section["TITLE"], 3, TextStyle::title, betweenRules);
        for (const Value& rule : section["RULES"].items()) add(rule, 7, TextStyle::text, betweenRules);
        y += betweenSections;
    }
    return box;
}
