#include "scene/leaderBoard/RankingPage.h"

#include "classes/EndlessView.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/LEARDERBOARD_TYPE.h"
#include "modules/player/leaderBoard/LeaderBoardMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/page/boxes.h"
#include "scene/set/playerProfile.h"
#include "ui/RankRow.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/myWidget.h"

namespace {
constexpr Bounds paper{264, 84, 1112, 620};
constexpr float paperEdge = 24, rulerWidth = paper.xMax - paper.xMin - 2 * paperEdge;
constexpr float worshipX = 136, worshipY = 560;
constexpr float headingsY = 118, listTop = 138, listHeight = 370, ownTop = 524;

Value texts() { return cfgManager().contents("LEADERBOARD"); }

RankEntry entryOf(const Value& ruler, const Value& place) {
    return {.place = place,
        .name = ruler["NickName"].text(),
        .secondLine = ruler["AllianceName"].text(),
        .score = uiCommon().numberWithSeparator(ruler["Score"].integer()),
        .head = Portrait{.smallHeadId = ruler["SmallHeadId"], .headFrameId = ruler["HeadFrameId"]},
        .isOwn = ruler["NickName"] == roleMod().getNickName(),
        .width = rulerWidth};
}

class RulerRow : public EndlessRow {
public:
    explicit RulerRow(Value all) : rulers(std::move(all)) {}
    void update(int place) override {
        clear();
        const Value ruler = rulers[place];
        auto row = add<RankRow>(entryOf(ruler, place));
        if (!ruler["Rid"] || roleMod().judgeIsSelf(ruler["Rid"])) return;
        row->onTap([ruler](const TapEvent&) {
            showPlayerProfile(ruler);
            return true;
        });
    }

private:
    const Value rulers;
};

class RulerList : public EndlessView {
public:
    explicit RulerList(Value all) : rulers(std::move(all)) {
        create({.initContentCount = rulers.size(),
            .width = rulerWidth,
            .height = listHeight,
            .topPadding = 0,
            .bottomPadding = 8,
            .getMoreFlag = false});
    }

private:
    Row createContent(int place) override {
        auto row = std::make_shared<RulerRow>(rulers);
        row->update(place);
        return row;
    }
    std::optional<Point> calContentPos(int place) const override {
        if (place > rulers.size()) return std::nullopt;
        return Point{0, RankRow::apart * float(place - 1)};
    }

    const Value rulers;
};

void addHeading(Group& page, const Value& words, float x, float anchorX) {
    auto heading = page.add<Text>(words.text(), TextStyle{.size = 18, .colour = 3, .isBold = true});
    heading->setAnchor(anchorX, 0.5f);
    heading->setXY(paper.xMin + paperEdge + x, headingsY);
}
}

RankingPage::RankingPage(Group& parent, int action, const Value& ofKind)
    : LeaderboardView(parent.add<Group>()), kind(ofKind) {
    auto ground = group()->add<Panel>("box_paper", paper.width(), paper.height());
    ground->setXY((paper.xMin + paper.xMax) / 2, (paper.yMin + paper.yMax) / 2);
    addHeading(*group(), texts()["PLACE"], 12, 0);
    addHeading(*group(), texts()["RULER"], 132, 0);
    addHeading(*group(), texts()["SCORES"][kind], rulerWidth - 18, 1);
    init(action, {{"Type", kind}});
}

void RankingPage::createContents(const Value& data) {
    const Value rulers = data["RankList"];
    if (rulers.size() > 0) group()->add<RulerList>(rulers)->setXY(paper.xMin + paperEdge, listTop);
    else group()->add<Text>(texts()["EMPTY"].text())->setXY((paper.xMin + paper.xMax) / 2, listTop + listHeight / 2);

    const Value player{{"NickName", roleMod().getNickName()}, {"Score", data["Score"]},
        {"SmallHeadId", roleMod().getSmallHeadId()}, {"HeadFrameId", roleMod().getHeadFrameId()}};
    const bool isRanked = data["Rank"].integer() > 0;
    RankEntry own = entryOf(player, isRanked ? data["Rank"] : Value("–"));
    own.secondLine = texts()[isRanked ? "OWN" : "UNRANKED"].text();
    group()->add<RankRow>(own)->setXY(paper.xMin + paperEdge, ownTop);
    offerWorship();
}

// Those who lead are worshipped once a day, which the server pays with gold.
void RankingPage::offerWorship() {
    const auto board = kind == LEARDERBOARD_TYPE::DUNGEON ? LeaderBoardMod::dungeon : LeaderBoardMod::comprehensive;
    const bool canBe = kind == LEARDERBOARD_TYPE::DUNGEON || kind == LEARDERBOARD_TYPE::COMPREHENSIVE;
    if (!canBe || leaderBoardMod().getLeaderRed(board).integer() == 0) return;
    const auto place = group()->add<Group>();
    const auto shown = whileOpen([place](const Value& reply) {
        place->clear();
        page::awardBox({.awards = Value::list({Value::list({ITEMTYPE::GAME_GOLD, 0, reply["addGolds"]})})});
    });
    const auto worship = [kind = kind, board, shown] {
        leaderBoardMod().worshipaLeaderBoard(kind, 0, [board, shown](const Value& reply) {
            leaderBoardMod().setLeaderRed(board, 0);
            shown(reply);
        });
    };
    place->add<Button>(ButtonLook{.label = {texts()["WORSHIP"].text()}, .onRelease = worship})
        ->setXY(worshipX, worshipY);
}
