/*
 * Shows one ranking on a paper panel, with the player's own row and sometimes a worship button
 * below it. The constructor draws the fixed parts and calls ask; createContents turns the reply
 * into rows. Whatever depends on the reply hangs in contents, which ask clears before each
 * request. A timed check reads the same group to learn whether another try must be offered.
 */
#include "scene/leaderBoard/RankingPage.h"

#include "classes/EndlessView.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/role/RoleMod.h"
#include "scene/page/boxes.h"
#include "scene/set/playerProfile.h"
#include "ui/RankRow.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

namespace {
constexpr Bounds paper{264, 84, 1112, 620};
// The paper is 1112 - 264 = 848 wide; less 24 on either side, that leaves rows of 800.
constexpr float paperEdge = 24, rulerWidth = paper.xMax - paper.xMin - 2 * paperEdge;
constexpr float worshipX = 136, worshipY = 588;
constexpr float headingsY = 118, listTop = 138, listHeight = 370, ownTop = 524;

Value texts() { return cfgManager().contents("LEADERBOARD"); }

using ScoreText = std::function<std::string(const Value& score)>;

// Serves the listed rulers as well as the player's own record, which createContents builds with
// the same field names. The own row is told by its nickname, as that record has no Rid. The place
// is a Value because an unranked player gets a dash instead of a number.
RankEntry entryOf(const Value& ruler, const Value& place, const ScoreText& scoreText) {
    const Value score = ruler["Score"].integer();
    return {.place = place,
        .name = ruler["NickName"].text(),
        .secondLine = ruler["AllianceName"].text(),
        .score = scoreText ? scoreText(score) : uiCommon().numberWithSeparator(score),
        .head = Portrait{.smallHeadId = ruler["SmallHeadId"], .headFrameId = ruler["HeadFrameId"]},
        .isOwn = ruler["NickName"] == roleMod().getNickName(),
        .width = rulerWidth};
}

class RulerRow : public EndlessRow {
public:
    RulerRow(Value all, ScoreText text) : rulers(std::move(all)), scoreText(std::move(text)) {}
    void update(int place) override {
        // Removes what an earlier update put here, so that one row can be filled again for another
        // place.
        clear();
        const Value ruler = rulers[place];
        auto row = add<RankRow>(entryOf(ruler, place, scoreText));
        // The player's own row, and a record without a Rid, show no profile when pressed.
        if (!ruler["Rid"] || roleMod().judgeIsSelf(ruler["Rid"])) return;
        onPress(
            *row, [](bool) {}, [ruler] { showPlayerProfile(ruler); });
    }

private:
    const Value rulers;
    const ScoreText scoreText;
};

class RulerList : public EndlessView {
public:
    RulerList(Value all, ScoreText text) : rulers(std::move(all)), scoreText(std::move(text)) {
        // The count comes from the member, as the parameter has been moved from by now. Both
        // members must be set before create, since createContent reads them.
        create({.initContentCount = rulers.size(),
            .width = rulerWidth,
            .height = listHeight,
            .topPadding = 0,
            .bottomPadding = 8,
            .getMoreFlag = false});
    }

private:
    Row createContent(int place) override {
        auto row = std::make_shared<RulerRow>(rulers, scoreText);
        row->update(place);
        return row;
    }
    std::optional<Point> calContentPos(int place) const override {
        // Places count from 1: the first row lies at 0, the third at twice RankRow::apart. A place
        // past the last ruler has no position.
        if (place > rulers.size()) return std::nullopt;
        return Point{0, RankRow::apart * float(place - 1)};
    }

    const Value rulers;
    const ScoreText scoreText;
};

// Here x counts from the inner edge of the paper, as in the rows below. With anchorX 0 the words
// begin there, with 1 they end there.
void addHeading(Group& page, const Value& words, float x, float anchorX) {
    auto heading = page.add<Text>(words.text(), TextStyle{.size = 18, .colour = Colour::heading, .isBold = true});
    heading->setAnchor(anchorX, 0.5f);
    heading->setXY(paper.xMin + paperEdge + x, headingsY);
}
}

RankingPage::RankingPage(Group& parent, RankingBoard shown)
    : LeaderboardView(parent.add<Group>()), board(std::move(shown)) {
    auto ground = group()->add<Panel>("box_paper", paper.width(), paper.height());
    ground->setXY((paper.xMin + paper.xMax) / 2, (paper.yMin + paper.yMax) / 2);
    addHeading(*group(), texts()["PLACE"], 12, 0);
    addHeading(*group(), texts()["RULER"], 132, 0);
    addHeading(*group(), texts()["SCORES"][board.kind], rulerWidth - 18, 1);
    // Must exist before ask, which clears it first.
    contents = group()->add<Group>();
    ask();
    const auto lookForFailure = [this] {
        // A reply leaves at least the player's own row in contents. Empty contents with no request
        // open therefore mean that nothing has come. The offer itself fills the group, so it is
        // not added twice.
        if (!asking.isOpen() && contents->children().empty()) offerToAskAgain();
    };
    group()->performWithDelay(500, lookForFailure, 0);
}

void RankingPage::ask() {
    contents->clear();
    // A board with its own ask gets a reply bound to asking, so that the check in the constructor
    // can see the request; one without is asked for by action and kind.
    if (board.ask) board.ask(asking.answer([this](const Value& data) { createContents(data); }));
    else init(board.action, {{"Type", board.kind}});
}

void RankingPage::offerToAskAgain() {
    const Point middle = paper.middle();
    contents->add<Text>(page::common("NOT_LOADED"))->setXY(middle.x, middle.y - 40);
    // Pressing it runs ask, which clears this button and the text along with contents.
    contents->add<Button>(ButtonLook{.label = {page::common("TRY_AGAIN")}, .onRelease = [this] { ask(); }})
        ->setXY(middle.x, middle.y + 30);
}

void RankingPage::createContents(const Value& data) {
    const Value rulers = data["RankList"];
    if (rulers.size() > 0) contents->add<RulerList>(rulers, board.scoreText)->setXY(paper.xMin + paperEdge, listTop);
    else contents->add<Text>(texts()["EMPTY"].text())->setXY((paper.xMin + paper.xMax) / 2, listTop + listHeight / 2);

    // The player in the shape of a listed ruler, for entryOf. It has no AllianceName; the second
    // line is replaced below.
    const Value player{{"NickName", roleMod().getNickName()}, {"Score", data["Score"]},
        {"SmallHeadId", roleMod().getSmallHeadId()}, {"HeadFrameId", roleMod().getHeadFrameId()}};
    // A Rank of 0 stands for no place: the row then shows a dash and the UNRANKED text.
    const bool isRanked = data["Rank"].integer() > 0;
    RankEntry own = entryOf(player, isRanked ? data["Rank"] : Value("–"), board.scoreText);
    own.secondLine = texts()[isRanked ? "OWN" : "UNRANKED"].text();
    contents->add<RankRow>(own)->setXY(paper.xMin + paperEdge, ownTop);
    offerWorship(data);
}

void RankingPage::offerWorship(const Value& data) {
    // A board that sets worship must set canWorship too, since calling an empty std::function
    // throws.
    if (!board.worship || !board.canWorship(data)) return;
    // A group of its own, so that the reply can take away the button and leave the rows in
    // contents standing.
    const auto place = contents->add<Group>();
    const auto shown = whileOpen([place](const Value& reply) {
        place->clear();
        page::awardBox({.awards = Value::list({Value::list({ITEMTYPE::GAME_GOLD, 0, reply["addGolds"]})})});
    });
    const auto worship = [this, data, shown] {
        // Presses are ignored while a request is open, so a double press sends one worship.
        if (!worshipping.isOpen()) board.worship(data, worshipping.answer(shown));
    };
    place->add<Button>(ButtonLook{.label = {page::words("BUTTON", "GOTO_WORSHIP")}, .onRelease = worship})
        ->setXY(worshipX, worshipY);
}
