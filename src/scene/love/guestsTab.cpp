// Who may come to the player's palace and who came, and the palaces to which he may go himself.
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LovePalaceRequestMod.h"
#include "scene/love/loveUi.h"
#include "scene/page/cursor.h"
#include "scene/page/pageTurner.h"
#include "scene/page/settingRow.h"
#include "scene/page/typedId.h"
#include "tools/time.h"

using namespace page;

namespace loveUi {
namespace {
// Serves both as the size asked of the server and as the measure of a full page in `guestsTab`, so
// the two cannot drift apart.
constexpr int visitsOfPage = 20;
enum HostGroup { friends = 1, alliance };    // `TargetType`

void showPermission(Sheet& sheet) {
    const Value choices = textsOf("LOVE")["VISIT_TYPES"];
    // `choose` hands over the number of the text that was picked, counted from 1, not the text
    // itself. That number goes to the server as the visit type, and the same numbering finds the
    // current text below: a `VisitType` of 2 shows the second of `VISIT_TYPES`.
    const auto change = [choices](const Done& done) {
        choose(text("MAY_VISIT"), choices,
            [done](const Value& type) { lovePalaceRequestMod().requestChangePalacePermission(type, done); });
    };
    Row row =
        settingRow(text("MAY_VISIT"), choices[lovePalaceMod().getTbCrossCouplePalace()["VisitType"]].text(), change);
    row.icon = Icon::picture("glyph_gate");
    sheet.row(row);
}

Row playerRow(const Value& player, const Visit& visit) {
    Row row = personRow(player["NickName"], player["SmallHeadId"], player["ServerId"]);
    // An entry without a visit time gets no note, which lets one function build the rows of guests
    // and of hosts.
    if (const Value time = player["VisitTime"]) row.note = dateToString2(time, DateForm::dateAndTime);
    offerVisit(row, player["PalaceId"], visit);
    return row;
}

Tab hostsTab(HostGroup group, const std::string& label, const Visit& visit) {
    // The lambdas copy the pointer, not the value, so what `find` stores is what `show` reads and
    // `fetch` clears. Each call of `hostsTab` makes its own, so a search among friends leaves the
    // alliance's list alone.
    const auto found = std::make_shared<Value>();    // by his id, in place of the group
    const auto find = [found](const std::string& playerId, const Done& done) {
        lovePalaceRequestMod().requestSearchVisitor(
            typedId(playerId), done.after([found](const Value& reply) { *found = tableOr(reply["TargetList"]); }));
    };
    const auto show = [=](Sheet& sheet) {
        sheet.whenEmpty(text("NO_HOSTS"));
        sheet.rows(*found ? *found : sheet.fetched["TargetList"],
            [visit](const Value& player) { return playerRow(player, visit); });
        sheet.input({.placeholder = text("PLAYER_ID"), .label = text("FIND"), .send = find, .mostLetters = 11});
    };
    // Asking for the group again drops the result of a search; otherwise the player found would go
    // on hiding the group.
    const auto fetch = [=](const Done& done) {
        *found = {};
        lovePalaceRequestMod().requestSearchGroupVisitor(group, done);
    };
    return {.label = label, .show = show, .fetch = fetch};
}
}

// Leaves the row as it is when the player has no palace id; otherwise its actions are replaced by
// the one button.
void offerVisit(Row& row, const Value& palaceId, const Visit& visit) {
    if (palaceId.text().empty() || lovePalaceMod().isOwnPalace(palaceId) ||
        isSameId(palaceId, lovePalaceMod().getShowPalaceId()))
        return;
    row.actions = {{text("VISIT"), [=](const Done& done) { visit(palaceId, done); }, Action::plain}};
}

// The server lists the visits before a time, the latest first.
Tab guestsTab(Visit visit) {
    // Ties the two lambdas together: `fetch` asks from `cursor.start()` and leaves there the time
    // at which the next page begins, while `show` passes the page's number to the turner.
    const Cursor cursor;
    const auto show = [=](Sheet& sheet) {
        const Value visits = sheet.fetched["VisitRecordList"];
        sheet.status(text("FROM_VISITS"), amount(lovePalaceMod().getTbCrossCouplePalace()["VisitProsperity"]));
        showPermission(sheet);
        sheet.heading(text("VISITS"));
        sheet.rows(visits, [visit](const Value& guest) { return playerRow(guest, visit); });
        // A page of 20 is taken as a sign that older visits may follow, one of 19 as the end. With
        // exactly 40 visits the second page is still full, so a third, empty one can follow.
        showPageTurner(sheet, cursor.number, visits.length() >= visitsOfPage);
    };
    const auto fetch = [=](const Done& done) {
        const auto read = [cursor](const Value& reply) {
            const Value visits = reply["VisitRecordList"];
            // Lists count from 1, so the index `length()` means the last entry. As the latest come
            // first, that is the oldest visit of the page, and the next page goes on before its
            // time.
            cursor.take(visits[visits.length()]["VisitTime"]);
        };
        lovePalaceRequestMod().requestPalaceVisitRecord(cursor.start(), visitsOfPage, done.after(read));
    };
    return {.label = text("GUESTS_OF_PALACE"), .show = show, .fetch = fetch, .isShown = isAtHome};
}

void openHosts(const Visit& visit) {
    // Wraps the caller's `visit` so that this box closes when the visit is done, and the palace's
    // page is seen again.
    const auto visitAndClose = [visit](const Value& palaceId, const Done& done) { visit(palaceId, done.thenClose()); };
    open({.title = text("VISIT_OTHERS"),
        .tabs = {hostsTab(friends, text("HOST_FRIENDS"), visitAndClose),
            hostsTab(alliance, words("ENTRANCES", "ALLIANCE"), visitAndClose)}});
}
}
