/*
 * Opens a popup box with a scrolling page that explains the activity. RulesPage keeps one running
 * height: each add method places its part there and moves the height on, so the order of the calls
 * in getInfoBox() is the order on the page. Sections for awards and odds appear where the theme's
 * record has them; the one on rank awards is added in each case.
 */
#include "scene/activity/reusable/hub/rulesBox.h"

#include "configs/CfgManager.h"
#include "runtime/Switches.h"
#include "scene/activity/award/sheet/art.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/wording.h"
#include "ui/GameUi.h"
#include "ui/ItemUi.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

namespace reusable {
namespace {
constexpr float boxWidth = 1000, boxHeight = 548, edge = 24, top = 48, pageWidth = boxWidth - 2 * edge;
constexpr float inset = 20, gap = 8, textWidth = pageWidth - 2 * inset;

// Is filled from the top down.
class RulesPage {
public:
    explicit RulesPage(Group& content) : page(content) {}

    void addCentred(const DisplayPtr& part) {
        page.insert(part);
        // Placed by its middle: at y 100 a part 40 high is centred at 120, and the next one begins
        // at 148.
        part->setXY(pageWidth / 2, y + part->height() / 2);
        y += part->height() + gap;
    }

    void addText(const std::string& words, float width = textWidth, ReplaceTxt values = {}) {
        const auto text = page.add<FilledText>(TemplateText{
            .strs = words, .replaceTxt = std::move(values), .width = width, .txtAnchorX = 0, .txtAnchorY = 0});
        text->setXY(inset, y);
        y += text->height() + gap;
    }

    void addFact(HubText label, const std::string& value) {
        addText("#{label}##{value}#", textWidth,
            {{"label", {hubText(label), Colour::body}}, {"value", {value, Colour::reached}}});
    }

    // A heading, and below it a panel around what `fill` adds.
    void addSection(const Value& heading, const std::function<void()>& fill) {
        y += gap;
        addCentred(uiCommon().createLineTitle(heading.text()));
        // Added before the contents so that it lies behind them; its height is unknown until
        // fill() has run, hence the 0.
        const auto panel = page.add<Panel>("row", pageWidth, 0.f);
        // The panel's top is kept while y moves on by the padding. From 200, fill() starts at 216;
        // if it ends at 300, the panel is 108 high around 254 and the next part begins at 316.
        const float from = std::exchange(y, y + 2 * gap);
        fill();
        y += gap;
        panel->setSize({pageWidth, y - from});
        panel->setXY(pageWidth / 2, (from + y) / 2);
        y += gap;
    }

    void addAwards(const Value& label, const Value& awards, bool isTwinkled) {
        constexpr int inLine = 8;
        constexpr float side = 84, across = 112, down = 96;
        addText("#{label}#", textWidth, {{"label", {label, Colour::body}}});
        int count = 0;
        for (const Value& award : awards.items()) {
            const auto icon = itemUi().createIcon(
                {.itemType = award[1], .itemId = award[2], .count = award[3], .isTwinkled = isTwinkled});
            // An award without an icon is not counted, so it leaves no gap in the line.
            if (!icon) continue;
            // y moves on as a line begins, so the icons are placed upwards from it: from 300 it
            // goes to 396, and the first icon is centred at x 62, y 342. The ninth opens a new
            // line.
            if (count % inLine == 0) y += down;
            page.insert(icon);
            icon->setXY(inset + side / 2 + across * float(count++ % inLine), y - down + side / 2);
        }
    }

private:
    Group& page;
    float y = 0;
};

DisplayPtr createTitle(const Edition& edition) {
    const std::string art = edition.artFolder + ("rule_info_title_" + std::to_string(edition.mod().theme()) + ".jpg");
    if (hasArt(art)) return std::make_shared<Image>(art);
    return std::make_shared<Text>(
        themeName(edition), TextStyle{.size = 28, .colour = Colour::heading, .face = TextStyle::title});
}

float oddsWidth() {
    // Four languages have their own widths here; the others take theirs from the metrics.
    const std::string& language = switches().LANGUAGE;
    if (language == "ru-ru") return 800;
    if (language == "ms-my" || language == "pt-pt" || language == "es-es") return 850;
    return float(metric("DETAIL_TEXT_WIDTH").number());
}

void addPossibleAwards(RulesPage& page, const Value& lists) {
    // The lists count from 1. With an empty second one the section ends before the divider.
    const Value labels = texts()["AWARD_GROUP"];
    page.addAwards(labels[1], lists[1], true);
    if (lists[2].size() == 0) return;
    page.addCentred(std::make_shared<Panel>("divider", textWidth, 8.f));
    page.addAwards(labels[2], lists[2], false);
}
}

void getInfoBox(const Edition& edition) {
    const Value theme = edition.mod().getReusableActivityType(edition.mod().theme());
    const auto box = gameUi().createPopupBoxBg({.title = cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][24].text(),
        .width = boxWidth,
        .height = boxHeight,
        .useStackPopup = true});
    const auto scroll = box->content()->add<ScrollView>(ScrollArea{
        .left = edge, .top = top, .width = pageWidth, .height = boxHeight - top - edge, .fade = "fade_paper"});
    // The cross edition takes its description from the theme's record, the other one from the
    // running activity.
    const std::string description =
        edition.isCross ? theme["ActivityDesc"].text() : translated(edition.mod().getReusableActivity(), "DescStr");

    RulesPage page(*scroll->content());
    page.addCentred(createTitle(edition));
    page.addText("    {description}", textWidth, {{"description", {description}}});
    page.addFact(HubText::time, periodText(edition));
    page.addFact(HubText::open, hoursText(edition));
    if (const Value lists = theme["ShowItemList"])
        page.addSection(hubText(HubText::possibleAwards), [&] { addPossibleAwards(page, lists); });
    if (const Value odds = theme["ProbabilityDesc"])
        page.addSection(texts()["PROTITLE"], [&] { page.addText(odds.text(), oddsWidth()); });
    page.addSection(texts()["RANK_AWARD"], [&] { page.addText(texts()["RANK_AWARD_INFO"].text()); });
}
}
