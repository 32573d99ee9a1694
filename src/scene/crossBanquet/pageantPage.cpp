/*
 * Shows a single pageant, with its seats, its guest stages and two lists of players to invite.
 * Entering asks the server for the first table, and the page opens when the reply is there, since
 * its title and tabs read the pageant that the module holds. Taking a seat, claiming a stage and
 * inviting go through the modules, and what the player may do depends on being host or guest.
 * Closing the page sends "cross_banquet_left", on which the list below renews itself.
 */
#include "scene/crossBanquet/pageantPage.h"

#include "event/EventManager.h"
#include "modules/activities/crossBanquet/BanquetInviteMod.h"
#include "modules/activities/crossBanquet/CrossBanquetMod.h"
#include "modules/activities/crossBanquet/pageantRules.h"
#include "modules/player/role/RoleMod.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/pageTurner.h"
#include "scene/page/tabs.h"
#include "scene/page/typedId.h"
#include "value/lists.h"

using namespace page;
using pageantPage::text;

namespace {
// Seats are numbered through the whole pageant, and a table is no more than a page of them.
constexpr int seatsOfTable = 8;
constexpr int friends = 1, allies = 2;    // `TargetType`

// Looked up at each use, so that an open page draws the count and the times the module has now.
Value pageant() { return crossBanquetMod().getBanquetActivity(); }
bool isHost() { return isSameId(pageant()["HoldRoleGuid"], roleMod().getRid()); }
// The host counts as taking part without a seat. Others do so once the module has role data for
// them. This opens the stage rewards and the inviting tabs, and closes the free seats.
bool takesPart() { return isHost() || crossBanquetMod().getBanquetRoleData().size() > 0; }

Value seatsAt(int table) {
    const Value numbers = Value::table();
    // Numbers start at 1: table 1 gives 1 to 8, and table 3 gives (3 - 1) * 8 + 1 = 17 up to 24.
    for (int seat = 1; seat <= seatsOfTable; seat++) numbers.push((table - 1) * seatsOfTable + seat);
    return numbers;
}

// The seats tell who has come, so the notices of it are only kept from piling up.
void askForSeats(const Value& isEntering, int table, const Value& activityId, const Done& done) {
    // The loop takes out one notice at a time until none is left, and relies on each call removing
    // what it returns. It runs before `done`, so the seats are drawn with the queue already empty.
    crossBanquetMod().entryBanquetScene(isEntering, seatsAt(table), activityId, [done](const Value& reply) {
        while (!crossBanquetMod().getNextBanquetPushData().isNone()) {}
        done(reply);
    });
}

void showBanner(Sheet& sheet) {
    sheet.countdown(common("ENDS_IN"), pageant()["EndTime"]);
    sheet.status(text("HOST"), pageant()["NickName"].text(common("NAMELESS")));
    sheet.status(text("GUESTS"), amount(pageant()["AttendCount"]));
}

Cell seatCell(const Value& guests, const Value& seat) {
    const std::string label = text("SEAT", {{"{num}", seat}});
    // An empty entry means a free seat. A taken one has no tap, and the player's own is marked.
    if (const Value guest = getSeatInfo(guests, seat); guest.size() > 0)
        return {.icon = Icon::player(guest),
            .label = guest["NickName"].text(common("NAMELESS")),
            .note = label,
            .isMarked = isSameId(guest["RoleGuid"], roleMod().getRid())};
    const auto sit = [seat](const Done& done) {
        // A reply may come without a seat having been given: just status 1 brings the award box.
        // In either case the seats are fetched again, which also shows who took the place
        // meanwhile.
        const auto tell = [](const Value& reply) {
            if (reply["AttendStatus"] == 1) awardBox({.awards = reply["AttendAwardList"]});
            else notice({.text = text("NOT_SEATED")});
        };
        crossBanquetMod().joinBanquetRequest(pageant()["ActivityId"], seat, done.thenFetch().after(tell));
    };
    return {.icon = Icon::picture("glyph_plus"),
        .label = label,
        .note = text("FREE_SEAT"),
        .tap = sit,
        .refusal = takesPart() ? text(isHost() ? "HOST_STANDS" : "SEATED") : ""};
}

Tab seatsTab() {
    const auto table = std::make_shared<int>(1);
    const auto show = [table](Sheet& sheet) {
        const Value guests = sheet.fetched["SeatList"];
        showBanner(sheet);
        // Eight seats in rows of four.
        sheet.cells(
            seatsAt(*table), [guests](const Value& seat) { return seatCell(guests, seat); }, seatsOfTable / 2);
        // The next table is offered once the guests could fill all tables so far: at table 1 that
        // takes 8 guests, at table 2 it takes 16. With exactly 8, table 2 opens with all its seats
        // free.
        showPageTurner(sheet, table, pageant()["AttendCount"].integer() >= *table * seatsOfTable);
    };
    // Turning tables or fetching again leaves the sign of entering and the pageant's id empty.
    // `enter` is the one that fills them.
    return {text("SEATS"), show, [table](const Done& done) { askForSeats({}, *table, {}, done); }};
}

Row stageRow(const Value& stage) {
    // The stages count all guests of the pageant, so everyone sees the same progress, while the
    // awards differ between host and guest.
    const Progress guests{pageant()["AttendCount"].integer(), stage["AttendNum"].integer()};
    const Value id = stage["StageId"];
    Row row = taskRow(text("GUESTS_COME"), guests, stage[isHost() ? "HoldAwardList" : "AwardList"],
        claimState(containsId(crossBanquetMod().getHotStageAwardStat(), id), guests.reached >= guests.goal),
        [id](const Done& done) { crossBanquetMod().getHotProgressAward(id, done); });
    // The refusal goes on the row's first action, so taskRow has to give it one.
    if (!takesPart()) row.actions.front().refusal = text("SIT_FIRST");
    return row;
}

void showStages(Sheet& sheet) {
    showBanner(sheet);
    // The stages come from the table for this type of pageant. The tab's fetch brings what has
    // been claimed.
    sheet.rows(getBanquetTypeStageCfg(pageant()["PageantType"]), stageRow);
}

// `invited` lets the caller note the invitation in the list the row was drawn from, which differs
// between the search and the tabs.
Row guestRow(const Value& player, Callback<> invited) {
    const auto invite = [player, invited](const Done& done) {
        banquetInviteMod().inviteFriendJoin(
            player["RoleGuid"], player["ServerId"], done.after([invited] { invited(); }));
    };
    const bool isInvited = player["IsInvite"].integer() != 0;
    return {.icon = Icon::player(player),
        .title = player["NickName"].text(common("NAMELESS")),
        .actions = {{.label = text(isInvited ? "INVITED" : "INVITE"),
            .run = invite,
            .refusal = isInvited ? common("DONE_ALREADY") : ""}}};
}

void findGuest(const std::string& typed, const Done& done) {
    const auto show = [](const Value& reply) {
        // The box keeps the found players itself, as they need not be in the module's lists. The
        // mark is therefore set on the player found, and the row reads it when drawn again.
        openBox({.title = text("INVITE"), .tabs = {{.show = [found = reply["TargetList"]](Sheet& sheet) {
                     sheet.whenEmpty(text("NOBODY_FOUND"));
                     sheet.rows(found,
                         [](const Value& player) { return guestRow(player, [player] { player.set("IsInvite", 1); }); });
                 }}}});
    };
    banquetInviteMod().searchOtherRoleInfo(typedId(typed), done.after(show));
}

Tab invitingTab(int kind) {
    const auto fetch = [kind](const Done& done) {
        banquetInviteMod().invitTargetList(pageant()["ActivityId"], kind, done.after([kind](const Value& reply) {
            // The reply is stored in the module and drawn from there. An invitation can then be
            // marked in the stored list by the player's id, without asking the server for the list
            // again. A reply without a list is stored as an empty table.
            banquetInviteMod().updataFriendListInfo(kind, tableOr(reply["TargetList"]));
        }));
    };
    const auto rowOf = [kind](const Value& player) {
        return guestRow(player, [=] { banquetInviteMod().updataFriendListInfo(kind, player["RoleGuid"], 1); });
    };
    const auto show = [kind, rowOf](Sheet& sheet) {
        showBanner(sheet);
        sheet.whenEmpty(text("NOBODY_TO_INVITE"));
        sheet.rows(banquetInviteMod().getFriendListInfo(kind), rowOf);
        sheet.input({.placeholder = text("PLAYER_ID"), .label = text("FIND"), .send = findGuest, .mostLetters = 20});
    };
    // Hidden from those who merely look in: the tab needs a host or a seated guest.
    return {.label = text(kind == friends ? "FRIENDS" : "ALLIES"), .show = show, .fetch = fetch, .isShown = takesPart};
}

void greet(const Value& push) {
    // Notices of other pageants are passed over, so the toast names guests of the one that is
    // open.
    if (const Value guest = push["data"]; isSameId(guest["ActivityId"], pageant()["ActivityId"]))
        Module::toast(text("HAS_COME", {{"{name}", guest["NickName"].text(common("NAMELESS"))}}));
}

void show() {
    open({.title = pageantPage::nameOf(pageant()["PageantType"]),
        .tabs = {seatsTab(),
            {text("STAGES"), showStages, [](const Done& done) { crossBanquetMod().getHotProgressScene(done); },
                [] { return crossBanquetMod().getBtnRedPointStatus(); }},
            invitingTab(friends), invitingTab(allies)},
        .fetchOn = {"push19784"},
        .hears = {{"push19784", greet}},
        .closed = [] { eventManager().dispatchEvent("cross_banquet_left"); }});
}
}

std::string pageantPage::nameOf(const Value& type) {
    // A type without a name in the table gets the general word, so titles and rows are never
    // blank.
    return getCrossTcBanquetCfg("TcCrossSeasonPageant", type)["Name"].text(text("PAGEANT"));
}

// Asks for table 1 with the sign of entering set. The page must not open earlier, because it draws
// from what the module holds of this pageant.
void pageantPage::enter(const Value& activityId, const Done& done) { askForSeats(1, 1, activityId, done.after(show)); }
