// What has happened to the player while he looked away. It stands above the map until he has read it.
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "scene/crossSiegeLord/conquestTabs.h"
#include "scene/page/gains.h"
#include "scene/page/listed.h"

using namespace page;
using siegeLord::MapPoint;

namespace conquestPage {
namespace {
// The numbers serve twice, as keys into RoleTips and as the type reported as read, so they can't
// be changed freely.
enum TipsType { attacks = 1, buffs };

// A line to show, and what to do once the player has confirmed it.
struct News {
    std::string told;
    Callback<> read;
};

// Reports the type as read and also empties the local list; otherwise unread would find the same
// tips at the next drawing.
Callback<> readTips(TipsType type) {
    return [type] {
        siegeLordMemoMod().getSiegeLordHasBeenRead(type);
        own()["RoleTips"].set(type, {});
    };
}

// The second sentence is added only if the module gives a count above zero; no value is treated as
// 0.
std::string attacksSuffered(const Value& suffered) {
    const std::string told = text("WERE_ATTACKED", {{"{num}", suffered.size()}});
    const int standing = siegeLordMemoMod().showCrossSiegeLordBeAtkFlag().value_or(0);
    return standing > 0 ? told + ". " + text("STILL_STAND", {{"{num}", standing}}) : told;
}

std::string newBuffs(const Value& ids) {
    const std::string told = listed(ids, buffText);
    return told.empty() ? text("NEW_BUFFS") : text("NEW_BUFFS") + " " + told;
}

// The order of the checks is the order of the telling: showNews makes the first item the title and
// puts the rest beneath it.
std::vector<News> unread() {
    std::vector<News> news;
    if (const Value notice = own()["atkPushData"][1])
        news.push_back({text("IS_ATTACKED", {{"{name}", notice["NickName"].text(text("A_COUNTRY"))},
                                                {"{place}", placeName(MapPoint::of(notice))}}),
            [] { siegeLordMemoMod().removeCrossSiegeLordOnLineAtkData(true); }});
    if (const Value suffered = own()["RoleTips"][attacks]; suffered.size() > 0)
        news.push_back({attacksSuffered(suffered), readTips(attacks)});
    // The protection is news only while its end lies ahead, so an old push drops out by itself
    // even if never confirmed.
    if (const Value end = own()["cityFreePushData"]["EndTime"]; !hasPassed(end))
        news.push_back({text("CITY_PROTECTED", {{"{time}", timeLeft(end)}}),
            [] { siegeLordMemoMod().removeCrossSiegeLordCityFreeData(); }});
    if (siegeLordMemoMod().showCrossSiegeLordCityOpenEffect(SiegeLordMemoMod::Opening::box))
        news.push_back({text("CITY_OPENS"), [] { siegeLordMemoMod().setCrossSiegeCityOpenPopupLocalData(); }});
    if (const Value gained = siegeLordMemoMod().showCrossSiegeLordBuffInfo(); gained.size() > 0)
        news.push_back({newBuffs(gained), readTips(buffs)});
    return news;
}
}

void showNews(Sheet& sheet) {
    const std::vector<News> news = unread();
    if (news.empty()) return;
    Row row{.icon = Icon::picture("glyph_drum"), .title = news.front().told};
    for (std::size_t later = 1; later < news.size(); later++) addLine(row.detail, news[later].told);
    // The list is copied into the action, so OK runs the readers of the items drawn in this row. A
    // kind of news that first turns up after the drawing is not confirmed unseen.
    const auto readAll = [news] {
        for (const News& one : news) one.read();
    };
    row.actions = {{common("OK"), readAll, Action::plain}};
    sheet.row(std::move(row));
}

// Pairs each push with its handler. They merely store the data; unread picks it up when the map is
// next drawn.
std::vector<std::pair<std::string, Callback<Value>>> newsPushes() {
    return {{"push20272", [](const Value& push) { siegeLordMemoMod().addCrossSiegeLordOnLineAtkData(push["data"]); }},
        {"push20273", [](const Value& push) { siegeLordMemoMod().addCrossSiegeLordCityFreeData(push["data"]); }}};
}
}
