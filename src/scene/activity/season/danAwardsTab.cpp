/*
 * Builds the tab that lists, for each big dan, the awards for holding it over the seasons, with a
 * button to claim them. DanPager turns the pages and calls addAwards for each, which adds the
 * emblem, in some cases the button, and the list. A claim runs from the button through one request
 * shared by the whole tab to a popup, and an event then tells the button whether it should still
 * be shown.
 */
#include "classes/EndlessView.h"
#include "configs/CfgManager.h"
#include "i18n/I18nUiManager.h"
#include "modules/activities/season/SeasonConstantMod.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/session/data/DataMod.h"
#include "net/OneRequest.h"
#include "scene/activity/season/DanPager.h"
#include "scene/activity/season/danTabs.h"
#include "scene/season/SeasonUi.h"
#include "ui/GameUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr float listWidth = widthOf(DanPager::beside), rowHeight = 140, rowsApart = 148;

class AwardRow : public EndlessRow {
public:
    AwardRow(const std::string& description, const Value& awards) {
        constexpr float edge = 18, headingY = 23, iconsY = 88, iconSide = 84, room = listWidth - 2 * edge;
        addPanel(*this, "row", {0, 0, listWidth, rowHeight});
        auto heading = add<Text>(description);
        fontAdaptation(*heading, {room, 0});
        heading->anchorX = 0;
        heading->setXY(edge, headingY);

        auto icons = gameUi().createAwardGroup(awards);
        insert(icons);
        icons->setScale(std::min({1.f, room / icons->width(), iconSide / icons->height()}));
        // Icons 595 wide and 84 high get the scale 476 / 595 = 0.8, which gives x = 51.6 and y =
        // 79.6. An icon of 84 centred there keeps its left edge at 18 and its upper edge at 46, as
        // at full size.
        icons->setXY(edge + iconSide / 2 * icons->xScale, iconsY - iconSide / 2 * (1 - icons->xScale));
    }
    void update(int) override {}    // every item has a row of its own
};

class AwardList : public EndlessView {
public:
    AwardList(const DanPage& page, float height)
        : rows(page.awardRows), served(seasonConstantMod().getSeasonConstantDanAwardByServer(page.dan["VastDan"])) {
        // Asks for as many contents as there are rows, so that each keeps its own. Both members
        // are set before this, as createContent reads them.
        create({.initContentCount = rows.size(),
            .minContentCount = rows.size(),
            .width = listWidth,
            .height = height,
            .topPadding = 0,
            .bottomPadding = fadeHeight});
    }

private:
    Row createContent(int index) override {
        // What the server sent for this place wins; an empty entry falls back to the table's
        // awards.
        const Value awards = served[index].size() > 0 ? served[index] : rows[index]["AwardList"];
        return std::make_shared<AwardRow>(rows[index]["Desc"].text(), awards);
    }
    // Places count from 1: the second row starts at 148, 8 below the end of the first.
    std::optional<Point> calContentPos(int index) const override { return Point{0, float(index - 1) * rowsApart}; }

    const Value rows, served;
};

void claim(OneRequest& claiming) {
    if (claiming.isOpen()) return;
    const auto tell = [] {
        // The state is read when the popup closes, not when the claim is sent. An event carries
        // it, because turning the page may have cleared the button that was pressed.
        eventManager().dispatchEvent("constant_Button_listener", seasonConstantMod().getConstantAwardStat());
    };
    seasonConstantMod().getSeasonDanGearAward(claiming.answer([tell](const Value& reply) {
        seasonUi().createSeasonRedPopups(
            {.key = "get_constant_award", .extra = {{"awardList", reply["AwardList"]}}, .closeListener = tell});
    }));
}

class ClaimButton : public Group {
public:
    explicit ClaimButton(Callback<> released) {
        const std::string label = cfgManager().contents("ACTIVITY")["BTN_LABEL"]["GET_AWARD"].text();
        add<Button>(ButtonLook{.label = {.text = label}, .onRelease = std::move(released)})->setBadge(-1);
        // A button made after a claim has missed the event, so it starts from the module's own
        // state.
        isVisible = seasonConstantMod().getConstantAwardStat();
        eventManager().addEventListener("constant_Button_listener", onClaimState);
    }

private:
    Listener onClaimState{[this](const Value& canClaim) { isVisible = bool(canClaim); }};
};

// Gives the height that it takes from the list.
float addStarNote(Group& page) {
    const Value stars = dataMod().getEnvCfg("CrossSeasonConstant");
    auto note = page.add<FilledText>(TemplateText{.strs = seasonText("CONSTANT_DAN_BOTTOM_TIPS")[2].text(),
        .replaceTxt = {{"num1", {stars["StarDanUpgrade"], Colour::value}},
            {"num2", {stars["StarDanExtraAward"], Colour::value}}},
        .txtColor = Colour::faint,
        .txtSize = 18,
        .width = listWidth,
        .txtAnchorY = 1});
    note->setXY(middleOf(DanPager::beside), DanPager::beside.yMax);
    return note->height();
}

void addAwards(Group& page, const DanPage& shown, Callback<> onClaim) {
    constexpr float claimY = 512;
    auto emblem = seasonUi().createSeasonCommonDanImg({.danInd = shown.dan["DanId"], .scaleNum = 2});
    emblem->setXY(DanPager::emblemPlace.x, DanPager::emblemPlace.y);
    page.insert(emblem);
    if (shown.held > 0 && shown.dan["VastDan"] == seasonConstantMod().getConstantVastDanId())
        page.add<ClaimButton>(std::move(onClaim))->setXY(middleOf(DanPager::card), claimY);

    Bounds list = DanPager::beside;
    if (shown.isLast) list.yMax -= addStarNote(page);
    page.add<AwardList>(shown, heightOf(list))->setXY(list.xMin, list.yMin);
    // Comes after the list to lie over it, and takes the shortened bounds so as not to cover the
    // note.
    addFade(page, list);
}
}

std::shared_ptr<TabPage> danAwardsTab() {
    // The claim is the tab's: pages may be turned while it is under way.
    const auto onClaim = [claiming = std::make_shared<OneRequest>()] { claim(*claiming); };
    // The copies of onClaim share the same request, so a claim open on one page also holds back
    // the button on another.
    auto tab = std::make_shared<DanPager>(
        "DAN_PROCESS", [onClaim](Group& page, const DanPage& shown) { addAwards(page, shown, onClaim); });
    auto figures = seasonUi().createSeasonStageAnimation(seasonConstantMod().showSpineList());
    figures->setXY(middleOf(sideColumn), sideColumn.yMin + heightOf(sideColumn) / 2);
    // Goes into the tab and not the page group, so turning the pages leaves it standing.
    tab->insert(figures);
    addFootnote(*tab, {.strs = seasonText("CONSTANT_DAN_BOTTOM_TIPS")[1].text(),
                          .txtSize = float(i18nUiManager()["ACTIVITY"]["SEASON_CONSTANT_BOTTOM_SIZE"].number())});
    return tab;
}
