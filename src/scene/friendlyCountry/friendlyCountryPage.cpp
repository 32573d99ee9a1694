/*
 * Builds the friends' page and its entrance, and supplies the names and rows that the other tabs
 * use. `enterFriendCountry` fetches the data; the first tab then turns the list of seats into rows
 * of friends, followed by at most one row for a seat to buy and one for a seat to earn. Tapping a
 * friend opens a box with a fetch of its own. The chosen server filter lives in a shared number,
 * which the button changes and the next showing reads.
 */
#include "enum/CROSS_FRIENDLY.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/friendlyCountry/FriendSeatMod.h"
#include "modules/social/friendlyCountry/FriendVisitMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "scene/friendlyCountry/friendPieces.h"
#include "scene/page/price.h"
#include "scene/placeMap/Entrance.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;
using namespace CROSS_FRIENDLY::SORT_TYPE;

namespace friendlyCountry {
namespace {
// A missing name is replaced before the server is added, so a nameless player still shows where he
// comes from.
std::string nameIn(const Value& info) {
    return FriendlyCountryMod::showFriendlyServerAndName(info["ServerId"], info["Name"].text(common("NAMELESS")));
}
}

std::string nameOf(const Value& roleId) { return nameIn(friendlyCountryMod().getFriendInfo(roleId)); }

// A missing level counts as 1. `friendRow` builds on the detail set here, so that must remain the
// bare level text.
Row infoRow(const Value& info) {
    return {.icon = Icon::player(info),
        .title = nameIn(info),
        .detail = common("LEVEL", {{"{num}", info["RoleLv"].integer(1)}})};
}

Row roleRow(const Value& roleId) { return infoRow(friendlyCountryMod().getFriendInfo(roleId)); }

namespace {
// An entry without an id is a visit that is still owed.
const char* toldOf(const Value& visit) {
    // The entry is told from the player's side. The missing id is tested before the gift mark, so
    // that an owed visit is never told as one that took place.
    const bool isOwn = roleMod().judgeIsSelf(visit["RoleGuid"]);
    if (!visit["VisitId"]) return isOwn ? "YOU_OWE" : "FRIEND_OWES";
    if (visit["IsFriendGift"] == 1) return isOwn ? "YOU_GAVE" : "FRIEND_GAVE";
    return isOwn ? "YOU_VISITED" : "FRIEND_VISITED";
}

// `sheet.fetched` holds the reply to the box's own fetch, started in `friendRow`; the favour mark
// comes from the friend record instead.
void showDetails(Sheet& sheet, const Value& id) {
    const bool hasAttention = friendlyCountryMod().getFriendRecord(id)["IsAttention"] == 1;
    sheet.status(words("UI_BOXES", "POWER"), amount(sheet.fetched["Comprehensive"]));
    sheet.status(text("DAYS"), amount(sheet.fetched["alreadyBuildTime"]));
    sheet.rows(sheet.fetched["eachVisitsRecord"], [id](const Value& visit) -> Row {
        return {.title = text(toldOf(visit), {{"{name}", nameOf(id)}}), .note = dateToString2(visit["VisitTime"])};
    });
    sheet.button({.label = text(hasAttention ? "UNFAVOUR" : "FAVOUR"),
        .run = [id](Done done) { friendlyCountryMod().setFriendSpecialAttention(id, done); },
        .style = Action::plain});
    // The box closes afterwards, since it shows a friend who is no longer one.
    sheet.button({.label = text("CUT_OFF"),
        .run = [id](const Done& done) { friendlyCountryMod().cutOffFriendCountry(id, done.thenClose()); },
        .style = Action::danger,
        .question = text("CUT_OFF_QUESTION", {{"{name}", nameOf(id)}})});
}

Row friendRow(const Value& id) {
    Row row = roleRow(id);
    const Value record = friendlyCountryMod().getFriendRecord(id);
    // Any record of a visit counts. It changes the label and refuses a second visit, so both must
    // follow the same value.
    const bool wasVisited = friendVisitMod().getVisitsRecord(id);
    // The old detail, which is the level from `infoRow`, is read into the new text before it is
    // overwritten; setting the detail earlier would lose the level.
    row.detail = text("INTIMACY", {{"{level}", row.detail}, {"{num}", amount(record["IntimacyNum"])}});
    row.isMarked = record["IsAttention"] == 1;
    row.actions = {giveButton(id), {.label = text(wasVisited ? "VISITED" : "VISIT"),
                                       .run = [id](const Done& done) { visit(id, done); },
                                       .refusal = wasVisited ? common("DONE_ALREADY") : ""}};
    // The id is copied into each lambda, because the box and its fetch outlive this row.
    row.tap = [id] {
        openBox({.title = nameOf(id),
            .tabs = {{.show = [id](Sheet& sheet) { showDetails(sheet, id); }}},
            .fetch = [id](Done done) { friendVisitMod().getFriendInfoData(id, done); }});
    };
    return row;
}

Row seatForGoldRow() {
    // The next seat is the entry after those bought: with 2 bought seats it is entry 3. The row is
    // shown only if the box list has a seat locked for gold, so that such an entry can be
    // expected.
    const Value seat = FriendSeatMod::getTcFriendSeatExtension()[FriendSeatMod::getBoughtSeats() + 1];
    return {.icon = Icon::picture("mark_lock"),
        .title = text("ANOTHER_SEAT"),
        .actions = {
            priced({.label = common("BUY"),
                       .run = [id = seat["SeatId"]](Done done) { friendSeatMod().unlockFriendSeatByGold(id, done); }},
                Value::list({seat["Cost"]}))}};
}

Row seatToEarnRow() {
    // Either term may be 0, and then its text is left out; with VIP 0 and level 30 only the level
    // is named.
    const auto [vipLevel, roleLevel] = FriendSeatMod::getNextSeatUnlockTerm();
    return {.icon = Icon::picture("mark_lock"),
        .title = text("ANOTHER_SEAT"),
        .detail = vipLevel ? text("SEAT_AT_VIP", {{"{num}", vipLevel}}) : "",
        .note = roleLevel ? text("SEAT_AT_LEVEL", {{"{num}", roleLevel}}) : ""};
}

// Turns from all friends to those of the player's own server, to those of others, and back.
Action serversButton(const std::shared_ptr<int>& sortType) {
    const int next = *sortType == ALL ? OWN_SERVER : *sortType == OWN_SERVER ? OTHER_SERVER : ALL;
    // The label names the list that a tap will bring, not the one shown now. The deed only stores
    // the number, and `showFriends` reads it when the sheet is next drawn.
    return {.label = text(next == ALL          ? "ALL_SERVERS"
                          : next == OWN_SERVER ? "OWN_SERVER"
                                               : "OTHER_SERVERS"),
        .run = [=] { *sortType = next; },
        .style = Action::plain};
}

void showFriends(Sheet& sheet, const std::shared_ptr<int>& sortType) {
    // The boxes follow the filter, but the friends are counted over all servers. Otherwise 5
    // friends, 2 of them on the own server, would seem to fill only 2 seats there, and an empty
    // filter would claim that there are no friends.
    const Value boxes = friendSeatMod().getFriendBoxList(*sortType), all = friendlyCountryMod().getSortFriendList(ALL);
    // The list mixes two things: a plain value is a friend's id, while a table stands for a seat
    // without a friend, such as a locked one. Only ids may reach `friendRow`.
    const Value ids = filter(boxes, [](const Value& box) { return !box.isTable(); });
    sheet.status(text("SEATS"), amount(all.size()) + "/" + amount(FriendSeatMod::getFriendMax()));
    if (all.size() == 0) sheet.paragraph(text("NO_FRIENDS"));
    sheet.rows(ids, friendRow);
    // However many seats are locked, one row is enough, as they are opened one after another.
    if (findRecord(boxes, {{"goldLock", true}})) sheet.row(seatForGoldRow());
    if (findRecord(boxes, {{"lock", true}})) sheet.row(seatToEarnRow());
    if (FriendlyCountryMod::getCrossFriendlyUnlockStatus()) sheet.button(serversButton(sortType));
    sheet.button(
        {.label = text("VISIT_ALL"), .run = visitAll, .refusal = countOwedVisits() > 0 ? "" : text("ALL_VISITED")});
}

// The filter is created with the page, so a newly built page begins with all friends, while
// redrawing the same page keeps the choice.
Page friendsPage() {
    return {.title = text("FRIENDS"),
        .tabs = {{.label = text("FRIENDS"),
                     .show = [sortType = std::make_shared<int>(ALL)](Sheet& sheet) { showFriends(sheet, sortType); }},
            visitsTab(), applicationsTab(), giftsTab()},
        .fetch = [](Done done) { friendlyCountryMod().enterFriendCountry(done); },
        .refreshOn = {"friendly_country_update", "updataTabeRedPoint", "update_friendly_country_cash_gift_Limit"}};
}

// Decides whether the entrance is shown at all.
bool isSwitchedOn() {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::FRIENDLY_COUNTRY::FRIENDLY_COUNTRY_SYSTEM);
}

constexpr const char* scene = "scene.friendlyCountry.friendlyCountryScene";
const PageName name(scene, friendsPage);
// The red dot joins unanswered applications and visits to be collected, and the events listed are
// those on which both may have changed.
const EntranceOf entrance({.label = {"FRIENDLY_COUNTRY", "FRIENDS"},
    .glyph = "glyph_friends",
    .scene = scene,
    .isShown = isSwitchedOn,
    .hasRedDot = [] { return hasApplications() || friendVisitMod().judgeIfHaveNoGetFriendVisitList(); },
    .events = {"friendly_country_update", "updataTabeRedPoint"}});
}
}
