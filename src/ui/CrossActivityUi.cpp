#include "ui/CrossActivityUi.h"

#include "configs/CfgManager.h"
#include "modules/role/RoleMod.h"
#include "tools/displayNames.h"
#include "tools/text.h"
#include "ui/GameUi.h"
#include "ui/RankRow.h"
#include "ui/ScrollView.h"
#include "ui/UiCommon.h"

namespace {
Value texts() { return cfgManager().contents("UI_BOXES"); }
}

std::shared_ptr<PopupBox> CrossActivityUi::contestantInArea(const Contestants& contestants) {
    constexpr float top = 54, side = 24;
    const bool isSignUp = contestants.popupType == Contestants::signUp;
    std::string title = texts()[isSignUp ? "SIGNED_UP" : "CONTESTANTS"].text();
    if (isSignUp && contestants.actorNum) title += " (" + contestants.actorNum.text() + ")";
    const BoxFrame frame{.title = title, .useStackPopup = true};
    auto box = gameUi().createPopupBoxBg(frame);
    const float width = frame.width - 2 * side;
    auto list = box->content()->add<ScrollView>(ScrollArea{
        .left = side, .top = top, .width = width, .height = frame.height - top - side, .fade = "fade_paper"});
    int place = 0;
    for (const Value& row : contestants.rankData.items()) {
        RankEntry entry{.place = ++place, .name = row[1].text(), .width = width};
        if (!isSignUp) entry.score = uiCommon().numberWithSeparator(row[2]);
        if (contestants.popupType != Contestants::servers) {
            entry.head = Portrait{.smallHeadId = row[5], .headFrameId = row[6], .headId = row[7]};
            entry.isOwn = row[1] && row[1] == roleMod().getNickName();
        }
        list->content()->add<RankRow>(entry)->y = float(place - 1) * RankRow::apart;
    }
    return box;
}

std::shared_ptr<PopupBox> CrossActivityUi::createCrossActivityRoleInfoPopup(const ContestantInfo& contestant) {
    constexpr float width = 520, height = 300, middle = width / 2;
    const Value& info = contestant.rankInfoData;
    auto box = gameUi().createPopupBoxBg({.title = texts()["PLAYER"].text(),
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
    box->content()->add<Text>(name, TextStyle{.size = 22, .colour = 3, .isBold = true})->setXY(middle, 194);
    if (const Value alliance = info["AllianceName"])
        box->content()->add<Text>(alliance.text(), TextStyle{.size = 18, .colour = 34})->setXY(middle, 228);
    return box;
}
