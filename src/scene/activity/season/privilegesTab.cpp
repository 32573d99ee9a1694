/*
 * Builds the tab that shows the lasting privileges of each season rank, one rank to a page.
 * DanPager is given addPrivileges, which fills a page from the rank's number and record: the
 * emblem on one side, and beside it a scrolling column with the head frame and, where the texts
 * have one, the banquet. Pieces of the column are placed by their height alone, since place
 * centres them across its width.
 */
#include "i18n/I18nUiManager.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/season/DanPager.h"
#include "scene/activity/season/danTabs.h"
#include "scene/season/SeasonUi.h"
#include "ui/GameUi.h"
#include "ui/RoleUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr float width = widthOf(DanPager::beside);

void place(Group& parent, const DisplayPtr& piece, float y) {
    parent.insert(piece);
    piece->setXY(width / 2, y);
}

// The card, the head and the frame go in from back to front. The card is 190 high around y 176, so
// it reaches from 81 to 271 and leaves room for the banquet's heading at 320.
void addFrame(Group& list, const Value& heading, const Value& danId) {
    constexpr float headingY = 20, cardY = 176;
    constexpr Size card{180, 190};
    place(list, uiCommon().createLineTitle(heading.text()), headingY);
    place(list, std::make_shared<Panel>("panel_tip", card.width, card.height), cardY);
    place(list, roleUi().roleHead({.smallHeadId = roleMod().getSmallHeadId()}), cardY + 8);
    place(list, seasonUi().createSeasonConstantFrameImg(danId, card), cardY);
}

void addBanquet(Group& list, const Value& texts, const DanPage& shown) {
    constexpr float headingY = 320, bodyY = 352, markScale = 0.7f, markInwards = 30;
    place(list, uiCommon().createLineTitle(texts[2].text()), headingY);
    // Copied into the button's callback, because the rules open long after this function has
    // returned.
    const ReplaceTxt names{{"banquet", {seasonText("SAESON_BANQUET")[shown.number], Colour::value}},
        {"danName", {shown.dan["VastDanName"], Colour::value}}};
    auto mark = list.add<Group>();
    mark->add<Button>(
        ButtonLook{.glyph = "glyph_rule", .onRelease = [names] { gameUi().createRulesPopup("DUAN_RULE_ALL", names); }});
    mark->setScale(markScale);
    mark->setXY(width - markInwards, headingY);
    place(list,
        uiCommon().mulColorText2(
            {.strs = texts[3].text(), .txtColor = Colour::body, .width = width - 48, .txtAnchorY = 0}),
        bodyY);
}

void addPrivileges(Group& page, const DanPage& shown) {
    auto emblem = seasonUi().createSeasonCommonBigDanImg(shown.dan["DanId"], 0.8f);
    emblem->setXY(DanPager::emblemPlace.x, DanPager::emblemPlace.y);
    page.insert(emblem);

    constexpr Bounds box = DanPager::beside;
    auto list = page.add<ScrollView>(
        ScrollArea{.left = box.xMin, .top = box.yMin, .width = width, .height = heightOf(box), .fade = "fade_paper"});
    // The page's number picks the texts: entry 1 heads the frame, 2 heads the banquet and 3 is its
    // body. Without entry 2 the banquet is left out.
    const Value texts = seasonText("CONSTANT_PRIVILEGE")[shown.number];
    addFrame(*list->content(), texts[1], shown.dan["DanId"]);
    if (texts[2]) addBanquet(*list->content(), texts, shown);
}
}

std::shared_ptr<TabPage> privilegesTab() {
    auto tab = std::make_shared<DanPager>("DUAN_PROCESS", addPrivileges);
    // The size is read from the interface tables, so it can be tuned there without touching the
    // code.
    addFootnote(*tab, {.strs = seasonText("CONSTANT_PROPS_TIP").text(),
                          .txtSize = float(i18nUiManager()["ACTIVITY"]["SEASON_CONSTANT_BOTTOM_SIZE"].number())});
    return tab;
}
