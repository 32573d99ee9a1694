/*
 * Shows a banquet's room and the way to a seat in it. banquetRow fetches a room and then opens
 * showRoom; from there chooseWay offers the ways to attend and attend sends the request. None of
 * these passes the room along: they read it from dinnerMod, so a room has to be fetched before
 * showRoom is called. Banquets across servers take requests of their own at both steps.
 */
#include "scene/dinner/DinnerUi.h"

#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/dinner/DinnerMod.h"
#include "modules/social/dinner/DinnerRequestMod.h"
#include "scene/dinner/dinnerPieces.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "tools/firstOf.h"

using namespace page;

namespace dinnerUi {
namespace {
// Asked for anew at each use, so that guests who come in by a push are seen.
Value room() { return dinnerMod().getCurrentDinnerRoomInfo(); }

// The lowest number that no guest holds: with 1, 2 and 4 taken it is 3. showGuests leads here only
// while canAttendDinner holds.
int freeSeat() {
    int seat = 1;
    while (findRecord(room()["HavingDinnerInfo"], {{"Seat", seat}})) seat++;
    return seat;
}

void attend(const Value& way, const Done& done) {
    const Value banquet = room()["DinnerInfo"];
    // A reply marked IsLost brings no award box, but the box of choices closes all the same.
    const Done seated = done.thenClose().after([](const Value& reply) {
        if (!reply["IsLost"]) awardBox({.awards = reply["AwardList"]});
    });
    // The seat is worked out as the request is sent, not when the choices were shown, so guests
    // who sat down in between are counted.
    if (isAcrossServers(banquet)) dinnerRequestMod().attendCrossDinner(freeSeat(), banquet["DinnerId"], way, seated);
    else dinnerRequestMod().attendDinner(freeSeat(), banquet["DinnerId"], way, seated);
}

void chooseWay() {
    Choice choice{.title = text("CHOOSE_WAY")};
    const Value most = dataMod().getEnvCfg("DinnerHavingNums");
    // Without a configured limit there is no restriction. With a limit of 5, a player who has
    // attended 4 may still go, and one who has attended 5 gets NO_INVITATION on every way.
    const bool isInvited = !most || dinnerMod().getDinnerRoleInfo()["HavingDinnerNum"].integer() < most.integer();
    // Only the ways meant for this type of banquet are offered.
    const Value ways =
        filtered(dataMod().getTcData("TcDinnerAttend"), {{"DinnerType", room()["DinnerInfo"]["DinnerType"]}});
    // A way without a name is called AS_GUEST, and one that adds no score has no detail. The cost
    // goes to priced as a list of one.
    for (const Value& way : ways.items())
        choice.rows.push_back({.title = way["Name"].text(text("AS_GUEST")),
            .detail = way["DinnerScore"] ? text("ADDS", {{"{num}", amount(way["DinnerScore"])}}) : "",
            .actions = {priced({.label = text("SIT_DOWN"),
                                   .run = [id = way["HavingDinnerType"]](const Done& done) { attend(id, done); },
                                   .refusal = isInvited ? "" : text("NO_INVITATION")},
                Value::list({way["Cost"]}))}});
    choiceBox(std::move(choice));
}

Row guestRow(const Value& seat) {
    return {.icon = Icon::player(seat),
        .title = seat["NickName"].text(common("NAMELESS")),
        .note = text("POINTS", {{"{num}", amount(seat["DinnerScore"])}}),
        .isMarked = roleMod().judgeIsSelf(seat["RoleGuid"])};
}

void showGuests(Sheet& sheet) {
    sheet.status(text("HOST"), room()["DinnerInfo"]["NickName"].text(common("NAMELESS")));
    sheet.status(common("SCORE"), amount(dinnerMod().getCurrentDinnerRoomScore()));
    sheet.status(text("GUESTS"), amount(dinnerMod().getCurrentDinnerAttender()));
    sheet.whenEmpty(text("NO_GUESTS"));
    sheet.rows(dinnerMod().getCurrentDinnerRoleInfo(), guestRow);
    if (dinnerMod().canAttendDinner()) sheet.button({text("TAKE_SEAT"), chooseWay});
    // The host has no use for a way to his own palaces, so the button is for guests.
    if (const Value banquet = room()["DinnerInfo"]; !roleMod().judgeIsSelf(banquet["RoleGuid"]))
        sheet.button(palacesButton(banquet));
}
}

// Types from 3 up are held across servers: 2 is local, 3 is not. It works on a row of TcDinner as
// well as on a banquet, as both carry DinnerType.
bool isAcrossServers(const Value& banquet) {
    constexpr int firstCrossType = 3;
    return banquet["DinnerType"].integer() >= firstCrossType;
}

std::string nameOf(const Value& banquet) {
    return DinnerMod::getTcDinner(banquet["DinnerType"])["DinnerName"].text(text("BANQUET"));
}

void showRoom() {
    // The id may stand in the news itself or inside its DinnerInfo, and the first one found is
    // used. The guests are then drawn from the updated room.
    const auto seatGuest = [](const Value& push) {
        const Value news = push["data"];    // none if it was the player who sat down
        dinnerMod().updateDinnerRoom(firstOf({news["DinnerId"], news["DinnerInfo"]["DinnerId"]}), news);
    };
    open({.title = nameOf(room()["DinnerInfo"]), .tabs = {{.show = showGuests}}, .hears = {{"push1020", seatGuest}}});
}

Row banquetRow(const Value& banquet) {
    // A local banquet is fetched by its id. One across servers is looked up by its host's
    // ServiceId and ServerId, so a row for it needs these two.
    const auto enter = [banquet](const Done& done) {
        const Done entered = done.after(showRoom);
        if (!isAcrossServers(banquet)) dinnerRequestMod().goToDinnerRoom(banquet["DinnerId"], entered);
        else dinnerRequestMod().searchCrossDinner(banquet["ServiceId"], banquet["ServerId"], entered);
    };
    // The war zone is put before the host's name, since the host is from another server.
    const std::string zone = isAcrossServers(banquet) ? DinnerMod::getWarZoneName(banquet["ServerId"]) + " " : "";
    return {.icon = Icon::player(banquet),
        .title = zone + banquet["NickName"].text(common("NAMELESS")),
        .detail = nameOf(banquet),
        .actions = {{common("ENTER"), enter}}};
}

void creatGlobalNotice(int number) { notice({.text = textsOf("DINNER")["NOTICE"][number].text()}); }

void createAllianceOrFriendAttendingBox(const Value& reply) {
    openBox({.title = text("OF_FRIENDS"),
        .tabs = {{.show = [banquets = reply["DinnerList"]](Sheet& sheet) { sheet.rows(banquets, banquetRow); }}}});
}
}
