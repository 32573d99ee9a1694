// What has happened to the player while he looked away. Each notice stands above the map until he has read it.
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "scene/crossSiegeLord/conquestTabs.h"

using namespace page;
using siegeLord::MapPoint;

namespace conquestPage {
namespace {
enum TipsType { attacks = 1, buffs };

void noteRead(TipsType type) {
    siegeLordMemoMod().getSiegeLordHasBeenRead(type);
    own()["RoleTips"].set(type, {});
}

Row noticeRow(const char* picture, const std::string& title, const Deed& read) {
    return {.icon = Icon::picture(picture), .title = title, .actions = {{common("OK"), read, Action::plain}}};
}

Row attackRow(const Value& notice) {
    const std::string attacker = notice["NickName"].text(text("A_COUNTRY"));
    return noticeRow("glyph_bow",
        text("IS_ATTACKED", {{"{name}", attacker}, {"{place}", placeName(MapPoint::of(notice))}}),
        [] { siegeLordMemoMod().removeCrossSiegeLordOnLineAtkData(true); });
}
}

void showNews(Sheet& sheet) {
    if (siegeLordMemoMod().showCrossSiegeLordCityOpenEffect(SiegeLordMemoMod::Opening::box))
        sheet.row(noticeRow(
            "glyph_crown", text("CITY_OPENS"), [] { siegeLordMemoMod().setCrossSiegeCityOpenPopupLocalData(); }));
    if (const Value suffered = own()["RoleTips"][attacks]; suffered.size() > 0) {
        Row row =
            noticeRow("glyph_bow", text("WERE_ATTACKED", {{"{num}", suffered.size()}}), [] { noteRead(attacks); });
        if (const auto standing = siegeLordMemoMod().showCrossSiegeLordBeAtkFlag().value_or(0); standing > 0)
            row.detail = text("STILL_STAND", {{"{num}", standing}});
        sheet.row(std::move(row));
    }
    if (siegeLordMemoMod().showCrossSiegeLordBuffInfo().size() > 0) {
        Action look = buffsButton();
        look.run = [open = look.run](const Done& done) {
            noteRead(buffs);
            open(done);
        };
        sheet.row({.icon = Icon::picture("mark_ornament"), .title = text("NEW_BUFFS"), .actions = {std::move(look)}});
    }
    if (const Value notice = own()["atkPushData"][1]) sheet.row(attackRow(notice));    // one at a time
    if (const Value end = own()["cityFreePushData"]["EndTime"]; !hasPassed(end)) {
        Row row = noticeRow(
            "glyph_crown", text("CITY_PROTECTED"), [] { siegeLordMemoMod().removeCrossSiegeLordCityFreeData(); });
        row.note = timeLeft(end);
        sheet.row(std::move(row));
    }
}

std::vector<std::pair<std::string, Callback<Value>>> newsPushes() {
    return {{"push20272", [](const Value& push) { siegeLordMemoMod().addCrossSiegeLordOnLineAtkData(push["data"]); }},
        {"push20273", [](const Value& push) { siegeLordMemoMod().addCrossSiegeLordCityFreeData(push["data"]); }}};
}
}
