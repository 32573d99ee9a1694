/*
 * Builds two popups and hands them back already on the screen. The list of contestants turns each
 * row of data into a RankEntry and leaves the making of its RankRow until the list scrolls there.
 * The card of one player is laid out at once from his record. Both boxes go on the popup stack.
 */
#include "ui/CrossActivityUi.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/login/LoginMod.h"
#include "tools/displayNames.h"
#include "tools/text.h"
#include "ui/GameUi.h"
#include "ui/RankRow.h"
#include "ui/boxTexts.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

namespace {
// The columns count from 1: name, score, then the three ids of the portrait in 5 to 7. The place
// stays empty here; contestantInArea() fills it in from the order of the rows.
RankEntry entryOf(const Value& row, Contestants::Kind kind) {
    RankEntry entry{.place = {}, .name = row[1].text()};
    if (kind != Contestants::signUp) entry.score = uiCommon().numberWithSeparator(row[2]);
    if (kind != Contestants::servers) {
        entry.head = Portrait{.smallHeadId = row[5], .headFrameId = row[6], .headId = row[7]};
        // An empty name must not match, or rows without a player could be marked as one's own.
        entry.isOwn = row[1] && row[1] == roleMod().getNickName();
    } else if (row[1]) {
        // The column may hold a server's id. If no name is found for it, the text of the column
        // stays.
        entry.name = loginMod().getData("getServerInfo", row[1])["name"].text(entry.name);
        entry.isOwn = loginMod().getData("getServerInfo")["name"] == entry.name;
    }
    return entry;
}
}

std::shared_ptr<PopupBox> CrossActivityUi::contestantInArea(const Contestants& contestants) {
    constexpr float top = 54, side = 24;
    std::string title = boxTexts()["CONTESTANTS"].text();
    // With 3 rows and 10 admitted the title ends in " (3/10)"; without a limit it stays bare.
    if (contestants.actorNum.integer() > 0)
        title += " (" + std::to_string(contestants.rankData.size()) + "/" + contestants.actorNum.text() + ")";
    const BoxFrame frame{.title = title, .useStackPopup = true};
    auto box = gameUi().createPopupBoxBg(frame);
    const float width = frame.width - 2 * side;
    auto list = box->content()->add<ScrollView>(ScrollArea{
        .left = side, .top = top, .width = width, .height = frame.height - top - side, .fade = "fade_paper"});
    if (contestants.rankData.size() == 0) {
        const std::string nothing = cfgManager().contents("ACTIVITY")["NO_CONTENT_YET"].text();
        box->content()->add<Text>(nothing, TextStyle{.size = 22})->setXY(frame.width / 2, frame.height / 2);
    }
    int place = 0;
    for (const Value& row : contestants.rankData.items()) {
        RankEntry entry = entryOf(row, contestants.popupType);
        entry.place = ++place;
        entry.width = width;
        const float y = float(place - 1) * RankRow::apart;
        // The row is made when its strip comes into sight, after this loop has ended, so the
        // callback carries its own copies of the entry and of y. The third row, for example, has
        // place 3 and begins at twice RankRow::apart.
        list->whenSeen(
            y, y + RankRow::apart, [entry, y, rows = list->content().get()] { rows->add<RankRow>(entry)->y = y; });
    }
    return box;
}

std::shared_ptr<PopupBox> CrossActivityUi::createCrossActivityRoleInfoPopup(const ContestantInfo& contestant) {
    constexpr float width = 520, height = 300, middle = width / 2;
    const Value& info = contestant.rankInfoData;
    auto box = gameUi().createPopupBoxBg({.title = boxTexts()["PLAYER"].text(),
        .width = width,
        .height = height,
        .useStackPopup = true,
        .parent = contestant.parent});
    auto head = roleUi().roleHead2({.smallHeadId = info["SmallHeadId"],
        .headFrameId = info["HeadFrameId"],
        .headId = info["HeadId"],
        .lv = info["RoleLv"]});
    box->content()->insert(head);
    head->setXY(middle, 116);
    const std::string name = getServerName(contestant.serverId, info["NickName"].text());
    box->content()
        ->add<Text>(name, TextStyle{.size = 22, .colour = Colour::heading, .isBold = true})
        ->setXY(middle, 194);
    // Players without an alliance get no third line; the rest of the card stays where it is.
    if (const Value alliance = info["AllianceName"])
        box->content()
            ->add<Text>(alliance.text(), TextStyle{.size = 18, .colour = Colour::alliance})
            ->setXY(middle, 228);
    return box;
}
