#include "enum/CROSS_FRIENDLY.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/friendlyCountry/FriendApplyMod.h"
#include "modules/social/friendlyCountry/FriendSeatMod.h"
#include "modules/social/friendlyCountry/FriendVisitMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "scene/friendlyCountry/friendPieces.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"

using namespace page;

namespace friendlyCountry {
std::string nameOf(const Value& roleId) {
    const Value info = friendlyCountryMod().getFriendInfo(roleId);
    return FriendlyCountryMod::showFriendlyServerAndName(info["ServerId"], info["Name"].text(common("NAMELESS")));
}

Row roleRow(const Value& roleId) {
    const Value info = friendlyCountryMod().getFriendInfo(roleId);
    return {.icon = Icon::player(info),
        .title = nameOf(roleId),
        .detail = common("LEVEL", {{"{num}", info["RoleLv"].integer(1)}})};
}

namespace {
void showDetails(Sheet& sheet, const Value& id) {
    const bool hasAttention = friendlyCountryMod().getFriendRecord(id)["IsAttention"] == 1;
    sheet.status(word("POWER"), amount(sheet.fetched["Comprehensive"]));
    sheet.status(word("DAYS"), amount(sheet.fetched["alreadyBuildTime"]));
    sheet.rows(sheet.fetched["eachVisitsRecord"], [id](const Value& visit) -> Row {
        const bool isOwn = roleMod().judgeIsSelf(visit["RoleGuid"]), isOwed = !visit["VisitId"];
        const char* text = isOwed ? (isOwn ? "YOU_OWE" : "FRIEND_OWES") : (isOwn ? "YOU_VISITED" : "FRIEND_VISITED");
        return {.title = word(text, {{"{name}", nameOf(id)}}), .note = dateToString2(visit["VisitTime"])};
    });
    sheet.button({.label = word(hasAttention ? "UNFAVOUR" : "FAVOUR"),
        .run = [id](Done done) { friendlyCountryMod().setFriendSpecialAttention(id, done); },
        .style = Action::plain});
    sheet.button({.label = word("CUT_OFF"),
        .run = [id](const Done& done) { friendlyCountryMod().cutOffFriendCountry(id, done.thenClose()); },
        .style = Action::danger,
        .question = word("CUT_OFF_QUESTION", {{"{name}", nameOf(id)}})});
}

Row friendRow(const Value& id) {
    Row row = roleRow(id);
    const Value record = friendlyCountryMod().getFriendRecord(id);
    const bool wasVisited = friendVisitMod().getVisitsRecord(id);
    row.detail = word("INTIMACY", {{"{level}", row.detail}, {"{num}", amount(record["IntimacyNum"])}});
    row.isMarked = record["IsAttention"] == 1;
    row.actions = {
        {.label = word("GIVE"), .run = [id](const Done& done) { giveGift(id, done); }, .style = Action::plain},
        {.label = word(wasVisited ? "VISITED" : "VISIT"),
            .run = [id](const Done& done) { visit(id, done); },
            .isEnabled = !wasVisited}};
    row.tap = [id] {
        openBox({.title = nameOf(id),
            .tabs = {{.show = [id](Sheet& sheet) { showDetails(sheet, id); }}},
            .fetch = [id](Done done) { friendVisitMod().getFriendInfoData(id, done); }});
    };
    return row;
}

void showFriends(Sheet& sheet) {
    const Value ids = friendlyCountryMod().getSortFriendList(CROSS_FRIENDLY::SORT_TYPE::ALL);
    sheet.status(word("SEATS"), amount(ids.size()) + "/" + amount(FriendSeatMod::getFriendMax()));
    sheet.whenEmpty(word("NO_FRIENDS"));
    sheet.rows(ids, friendRow);
}

Row applicationRow(const Value& application) {
    Row row = roleRow(application["RoleGuid"]);
    const auto answering = [id = application["ApplyId"]](int result) {
        return [=](const Done& done) { friendApplyMod().dealWithApply(id, result, false, done, done); };
    };
    if (application["isDeal"] == 1)
        row.actions = {{word("REFUSE"), answering(FriendApplyMod::refused), Action::plain},
            {word("ACCEPT"), answering(FriendApplyMod::accepted)}};
    else row.note = word(application["ApplyResult"] == FriendApplyMod::accepted ? "ACCEPTED" : "REFUSED");
    return row;
}

void applyTo(const std::string& typed, const Done& done) {
    constexpr int byPlayerId = 1, afterSearch = 1;
    if (typed.find_first_not_of("0123456789") != std::string::npos) return Module::toast(word("ID_IS_NUMBER"));
    friendApplyMod().applyFriendlyRelations(
        Value(typed).integer(), byPlayerId, afterSearch, done.after([] { Module::toast(word("APPLIED")); }));
}

void showApplications(Sheet& sheet) {
    sheet.status(word("OWN_ID"), roleMod().getRoleInfo("ServiceId").text());
    sheet.whenEmpty(word("NO_APPLICATIONS"));
    sheet.rows(friendApplyMod().applyList().applications, applicationRow);
    sheet.input({.placeholder = word("ID_HINT"), .label = word("APPLY"), .send = applyTo, .mostLetters = 11});
}

bool hasApplications() { return friendApplyMod().judgeIfHaveNoDealFriendApply(); }

Page friendsPage() {
    return {.title = word("FRIENDS"),
        .tabs = {{.label = word("FRIENDS"), .show = showFriends}, visitsTab(),
            {.label = word("APPLICATIONS"),
                .show = showApplications,
                .fetch = [](Done done) { friendApplyMod().getChatApplyList(1, 0, done); },
                .hasDot = hasApplications},
            giftsTab()},
        .fetch = [](Done done) { friendlyCountryMod().enterFriendCountry(done); },
        .refreshOn = {"friendly_country_update", "updataTabeRedPoint", "update_friendly_country_cash_gift_Limit"}};
}

bool isSwitchedOn() {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::FRIENDLY_COUNTRY::FRIENDLY_COUNTRY_SYSTEM);
}

constexpr const char* scene = "scene.friendlyCountry.friendlyCountryScene";
const PageName name(scene, friendsPage);
const EntranceOf entrance({.label = {"FRIENDLY_COUNTRY", "FRIENDS"},
    .glyph = "glyph_friends",
    .scene = scene,
    .isShown = isSwitchedOn,
    .hasRedDot = [] { return hasApplications() || friendVisitMod().judgeIfHaveNoGetFriendVisitList(); },
    .events = {"friendly_country_update", "updataTabeRedPoint"}});
}
}
