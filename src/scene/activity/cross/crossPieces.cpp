/*
 * Gives the cross-server screens their shared lookups and small drawing helpers. No state is kept
 * here: the lookups ask the config or a module at each call, so current() is whatever crossRankMod
 * holds at that moment. The drawing helpers add their parts to the given parent and line them up
 * by an edge or the middle, so that callers need not measure text.
 */
#include "scene/activity/cross/crossPieces.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/shapes.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/session/login/LoginMod.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "tools/time.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace crossRank {
namespace {
const char* ruleOf(const Value& activityType) {
    switch (activityType.integer()) {
    case crossRankType::intimacy: return "CROSS_INTIMACY_ACTIVITY_RULE";
    case crossRankType::wuxing: return "CROSS_WUXING_RULE";
    case crossRankType::equipment: return "CROSS_EQUIPMENT_RULE";
    // Fruit, and a type not listed above, gets the general rules.
    default: return "CROSS_ACTIVITY_RULE";
    }
}
}

Value texts() { return cfgManager().contents("ACTIVITY")["CROSS_ACTIVITY"]; }
std::string txt(int number) { return texts()["TXT"][number].text(); }
std::string text(const char* key) { return texts()["WORDS"][key].text(); }
Value current() { return crossRankMod().getTbCrossActivity(); }
bool hasSignUp(const Value& type) { return type == crossRankType::wuxing || type == crossRankType::equipment; }
// The second test keeps a wuxing or equipment ranking between two servers from counting as a duel.
bool isDuel() { return current()["ServerList"].size() == 2 && !hasSignUp(current()["ActivityType"]); }

std::string serverName(const Value& serverId) {
    return serverId ? loginMod().getData("getServerInfo", serverId)["name"].text() : "";
}

// Compares names, not ids, so two ids with the same name count as one server. An unknown server
// has an empty name and is never the player's own.
bool isOwnServer(const Value& serverId) {
    const std::string name = serverName(serverId);
    return !name.empty() && loginMod().getData("getServerInfo")["name"] == name;
}

bool isOwnName(const Value& nickName) { return nickName && nickName == roleMod().getNickName(); }

std::string ownRankLine(const Value& rank) {
    return cfgManager().contents("CROSS_SIEGE")["SELF_RANK"].text() + ": " + rank.text();
}

// Places count from 1: a place below that would read before the array unless isOwn is set. The
// player's own colour outranks the medals, so an own second place gets Colour::own, another's gets
// Colour::warning, and place 4 gets Colour::ink.
Colour colourOfPlace(int place, bool isOwn) {
    constexpr Colour best[]{Colour::heading, Colour::warning, Colour::thirdPlum};
    return isOwn ? Colour::own : place <= 3 ? best[place - 1] : Colour::ink;
}

Value shownField(const char* name) {
    const Value shown = crossRankMod().getSingleCrossRankData(current()["ActivityType"]);
    return (shown ? shown : current())[name];
}

// Fills the rule text of the current type with the number of actors and four dates. Each pair
// joins a placeholder of the text to the field it is read from; the two differ in their first
// letter, so both spellings must be kept.
void showRules(RuleDates dates) {
    constexpr std::pair<const char*, const char*> moments[]{{"showTime", "ShowTime"}, {"startTime", "StartTime"},
        {"prepareEndTime", "PrepareEndTime"}, {"endTime", "EndTime"}};
    ReplaceTxt values{{"actorNum", {shownField("ActorNum"), Colour::value}}};
    for (const auto& [placeholder, field] : moments) {
        const Value date = shownField(field);
        // Dates sent as ready text go in untouched; the others are formatted first.
        const Value text = dates == RuleDates::asSent ? date : dateToString2(date, DateForm::dateAndTime);
        values.emplace(placeholder, Replacement{text, Colour::value});
    }
    gameUi().createRulesPopup(ruleOf(current()["ActivityType"]), values);
}

void showRankAwards(int page) {
    using Ranking = CrossRankMod::Ranking;
    RankAwards awards{.activityCfg = {}, .selectedIndex = page};
    // The order makes the page numbers: the players' awards are pushed first for page 1, the
    // servers' second for page 2.
    for (const Ranking ranking : {Ranking::personal, Ranking::server})
        awards.activityCfg.push_back({crossRankMod().getCrossRankAwardInfo(ranking), "cross_activity", ranking});
    showRankAwardDialog(std::move(awards));
}

void track(const char* step, const Value& data) {
    adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"][step], data);
}

std::shared_ptr<Text> addLine(
    Group& parent, Point at, float side, float room, const std::string& text, TextStyle style) {
    // Exact comparison works because callers pass 0, 0.5 or 1; a value between 0 and 1 is treated
    // as centred. The same number then serves as the anchor, so the text grows away from its
    // place.
    style.align = side == 0 ? TextStyle::left : side == 1 ? TextStyle::right : TextStyle::center;
    auto line = addText(parent, at, text, style);
    line->anchorX = side;
    fontAdaptation(*line, {room, 0});
    return line;
}

// Places a link by its right end. The parts are laid around the group's origin, and the group is
// then moved left by half the text's width: a text 60 wide that ends at 518 has its middle at 488.
// The touch area is 48 high, so it is easier to hit than the small text.
void addLink(Group& parent, Point end, const std::string& text, Callback<> pressed) {
    constexpr float reach = 48, underline = 12;
    auto link = parent.add<Group>();
    const float width = addText(*link, {0, 0}, text, {.size = 18, .colour = Colour::own})->width();
    link->add<Rect>(width, 1.f, Colour::own)->y = underline;
    link->add<TouchArea>(width, reach);
    link->setXY(end.x - width / 2, end.y);
    btnClick(*link, std::move(pressed));
}

// Draws a label and a running countdown as one centred line, and calls onFinish when the time is
// up.
void addCountdown(Group& parent, Point middle, LabelledCountdown countdown) {
    constexpr float gap = 6;
    auto line = parent.add<Group>();
    // What follows may remove the line, so its tick ends first.
    const auto finish = [&group = *line, next = countdown.onFinish](Text&) { group.performWithDelay(1, next); };
    const auto label = addText(*line, {-gap, 0}, countdown.label);
    const auto left = line->add<CountDownText>(CountDown{.endTime = countdown.endTime, .finishListener = finish});
    label->anchorX = 1;
    left->anchorX = 0;
    // The label ends at -6 and the countdown begins at 0, so the pair is not centred on the
    // origin. With a label 80 wide and a countdown 60 wide it reaches from -86 to 60, and the
    // shift of 13 brings its middle to the given place.
    line->setXY(middle.x + (label->width() + gap - left->width()) / 2, middle.y);
    // The countdown's colour is settled first and the label then copies it. Without warns, the
    // countdown is set back to Colour::own every second, which undoes a change it made itself.
    everySecond(*line, [label, left, warns = countdown.warns] {
        if (!warns) uiCommon().setNewFontColorId(*left, Colour::own);
        uiCommon().setNewFontColorId(*label, left->style().colour);
    });
}
}
