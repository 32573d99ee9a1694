// The couples' page. It is opened once `askEnterLove` has answered, as its tabs depend on whether the player is married.
#include "scene/love/loveUi.h"

#include "enum/OTHER.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/love/LoveApplyMod.h"
#include "modules/social/love/LoveFeastMod.h"
#include "modules/social/love/LoveFeastRoomMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/SecretFriendMod.h"
#include "modules/social/love/entries.h"
#include "scene/SceneManager.h"
#include "scene/SceneMusic.h"
#include "scene/page/pickers.h"
#include "scene/page/typedId.h"
#include "scene/placeMap/Entrance.h"
#include "tools/displayNames.h"

using namespace page;

namespace loveUi {
namespace {
// The entrance goes to the scene by this string, and the page and its music are declared under it,
// so the three have to agree.
constexpr const char* loveScene = "scene.love.loveUi";

// Drops an empty record, and one whose named partners do not include the player, so that news
// about other couples cannot overwrite his own record.
void takeCouple(const Value& record) {
    const Value partners = Value::list({record["RoleGuid"], record["ReceiveRoleGuid"]});
    if (!record || (partners.size() > 0 && !containsId(partners, roleMod().getRid()))) return;
    // Stored before `tellOfDivorce`, which gets no argument and has to go by what the modules
    // hold.
    loveMod().updateCoupleRecord(record);
    tellOfDivorce();
}

// Gathers the tabs and passes each push on to the module or function that keeps its data. The
// couple's record comes in two shapes: `update_couple_record` carries it bare, the push wraps it
// in `data.CoupleRecord`, which is unwrapped here so that `takeCouple` serves both.
Page lovePage() {
    return {.title = text("TITLE"),
        .tabs = {coupleTab(), browsingTab(), ownDemandTab(), secretFriendsTab(), candidatesTab(), applicationsTab(),
            feastsTab(), tasksTab(), palaceTab()},
        .fetchOn = {"love_application_arrived"},
        .hears = {{"update_couple_record", takeCouple},
            {pushes::couple, [](const Value& push) { takeCouple(push["data"]["CoupleRecord"]); }},
            {pushes::friendsRemoved,
                [](const Value& push) { secretFriendMod().deleteSecretFriendPush(push["data"]["RoleIdList"]); }},
            {pushes::application, [](const Value& push) { takeApplication(push["data"]); }},
            {pushes::agreement, [](const Value& push) { loveApplyMod().updateAgreeCeremonyData(push["data"]); }},
            {pushes::feast, [](const Value& push) { loveFeastMod().updateFeastRecord(push["data"]); }},
            {pushes::feastGift, [](const Value& push) { loveFeastRoomMod().takeGift(push["data"]); }},
            {pushes::congratulation, [](const Value& push) { loveFeastRoomMod().takeCongratulation(push["data"]); }}},
        .eachSecond = [] {
            // Applications and feasts run out by the clock, so they are looked at each second
            // besides being changed by pushes.
            expireApplications();
            endFeastInTime();
        }};
}

// The change of scene waits for the server's answer. Whatever is to be told of a divorce follows
// `goTo`, as it belongs to the page that is being opened.
void enter() {
    loveMod().askEnterLove([](const Value&) {
        sceneManager().goTo(loveScene);
        tellOfDivorce();
    });
}

const PageName name(loveScene, lovePage);
const SceneMusic music(loveScene, 1, "love_main_ui");

// Whoever has yet to grow sees what awaits him.
bool isInSight() {
    // Despite the name of the call, the first of the pair is true when the feature is open. The
    // second gives the reason if it is not: a level too low still shows the entrance, another
    // reason hides it.
    const auto [isOpen, why] = loveMod().getLoveIsLock();
    return isOpen || why == LoveMod::levelTooLow;
}

// Being shown and being locked are separate questions, so a player of too low a level sees the
// entrance but finds it locked. The dot asks for the open state as well, so that a locked entrance
// does not call him.
const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"LOVE", "TITLE"},
    .glyph = "glyph_heart",
    .open = enter,
    .isShown = isInSight,
    .locked = [] { return otherLock(OTHER::LOVE); },
    .redDot = "love",
    .hasRedDot = [] { return loveMod().getLoveIsLock().first && hasPalaceNews(); },
    .events = {"update_world_love_red_point"}});
}

// A missing name is replaced by a common text, and without a server id the detail stays empty.
Row personRow(const Value& nickName, const Value& smallHeadId, const Value& serverId) {
    return {.icon = Icon::player({{"SmallHeadId", smallHeadId}}),
        .title = nickName.text(common("NAMELESS")),
        .detail = serverId ? getServerName(serverId) : ""};
}

// These entries are read by the keys in `love::person`, unlike the palace's lists, whose callers
// pick out the named fields themselves.
Row personRow(const Value& entry) {
    return personRow(entry[love::person::nickName], entry[love::person::smallHead], entry[love::person::server]);
}

bool isSingle() { return !loveMod().getHaveLove(); }

// The picker works on the numbers 1 to `length()`, and each cell looks up its text. With three
// texts, picking the second calls `chosen` with 2, so the order of the texts has to match the
// numbers the caller expects.
void choose(const std::string& heading, const Value& choices, Callback<Value> chosen) {
    const Value numbers = Value::table();
    for (int number = 1; number <= choices.length(); number++) numbers.push(number);
    pickOne(
        {.title = heading, .among = numbers},
        [choices](const Value& number) {
            return Cell{.icon = Icon::picture("glyph_heart"), .label = choices[number].text()};
        },
        chosen);
}

// Both pointers belong to the calling tab, whose `fetch` reads them. Nothing is requested here:
// the closing `()` finishes the action at once, with the new page number and id to fetch with. The
// page goes back to 1, since a later page of the former list says nothing about this player.
void offerSearch(Sheet& sheet, const std::shared_ptr<int>& pageNumber, const std::shared_ptr<Value>& playerId) {
    const auto find = [=](const std::string& typed, const Done& done) {
        done.thenFetchWith(pageNumber, 1).thenFetchWith(playerId, typedId(typed))();
    };
    sheet.input({.placeholder = text("PLAYER_ID"), .label = text("FIND"), .send = find, .mostLetters = 11});
}
}
