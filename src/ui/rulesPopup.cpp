/*
 * Shows a rules text in a popup. addRules stacks the titles and rules of all sections in one group
 * and returns its height, from which createRulesPopup sizes the frame and the scrolling list
 * within it.
 */
#include "configs/CfgManager.h"
#include "ui/GameUi.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr float textWidth = 720;

// The height returned includes the gap of 8 after the last line.
float addRules(Group& group, const Value& sections, const ReplaceTxt& replaceTxt) {
    constexpr float betweenSections = 20, betweenRules = 8;
    float y = 0;
    const auto add = [&](const Value& text, Colour colour, TextStyle::Face face) {
        auto line = uiCommon().mulColorText2({.strs = text.text(),
            .replaceTxt = replaceTxt,
            .txtColor = colour,
            .width = textWidth,
            .txtAnchorX = 0,
            .txtAnchorY = 0,
            .look = {.face = face}});
        group.insert(line);
        line->y = y;
        y += line->height() + betweenRules;
    };
    for (const Value& section : sections.items()) {
        // No gap above the first section; between later ones it adds to the 8 already there, 28 in
        // all.
        if (y > 0) y += betweenSections;
        add(section["TITLE"], Colour::heading, TextStyle::title);
        for (const Value& rule : section["RULES"].items()) add(rule, Colour::body, TextStyle::text);
    }
    return y;
}
}

std::shared_ptr<PopupBox> GameUi::createRulesPopup(const Value& rules, const ReplaceTxt& replaceTxt) {
    constexpr float side = 40, top = 48, foot = 24, lowest = 300, highest = 548;
    // Callers pass either the record itself or its key among the RULE texts.
    const Value record = rules.isTable() ? rules : cfgManager().contents("RULE")[rules];
    auto text = std::make_shared<Group>();
    const float height = addRules(*text, record["RULE_INTRODUCE"], replaceTxt);
    // The list gets what the clamped frame leaves: text 600 high makes a frame of 548 and a list
    // of 476, which scrolls.
    const BoxFrame frame{.title = record["RULE_INTRODUCE_TITLE"].text(),
        .width = textWidth + 2 * side,
        .height = std::clamp(height + top + foot, lowest, highest),
        .useStackPopup = true};
    auto box = createPopupBoxBg(frame);
    auto list = box->content()->add<ScrollView>(ScrollArea{
        .left = side, .top = top, .width = textWidth, .height = frame.height - top - foot, .fade = "fade_paper"});
    list->content()->insert(text);
    return box;
}
