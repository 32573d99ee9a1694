// The page of the palace that is shown, the player's own or one that is visited, and the tab that leads to it.
#include "enum/CHAT.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/newGuide/NewGuideMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/music/MusicMod.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LoveMusicMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LovePalaceRequestMod.h"
#include "modules/social/love/LoveRankMod.h"
#include "modules/social/love/LoveTables.h"
#include "scene/barbecue/barbecueTab.h"
#include "scene/chat/ChatDialog.h"
#include "scene/love/loveUi.h"
#include "scene/love/musicTab.h"
#include "scene/page/boxes.h"
#include "scene/page/experience.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "tools/lists.h"

using namespace page;

namespace loveUi {
namespace {
// Needed on arrival as well as before the chat opens, since `goHome` and `leave` clear the chat's
// palace.
void joinChat() { lovePalaceMod().setCurrentChatPalaceId(lovePalaceMod().getShowPalaceId()); }

// Follows each change of the palace shown. The rise in level is told at home, not on visits, and
// the level just shown is then reported to the server.
void arrive() {
    joinChat();
    playMusic();
    if (!isAtHome() || !lovePalaceMod().isShowUpgrade()) return;
    const Value level = lovePalaceMod().getCurPalaceCfgByProsperity()["PalaceLv"];
    notice({.text = text("PALACE_ROSE", {{"{num}", level}})});
    lovePalaceRequestMod().requestPalaceLvUpShow(level);
}

// The entrance invites to the first visit, and to what waits: the reply has just brought it.
void putOutInvitation() {
    // The guide entry is sent if it is not there yet. `setWorldLovePalaceRed` comes last, after
    // the values behind the invitation have changed.
    constexpr const char* firstVisit = "lovePalaceMainGuide";
    loveRankMod().setServerRedData("UnReceiveRedDot", false);
    if (!newGuideMod().getNewbieGuide(firstVisit)) newGuideMod().submitGuideData(firstVisit, 1);
    loveRankMod().setWorldLovePalaceRed();
}

// Runs when the page opens, and again from `goHome` and `visit`, which change the palace while the
// page stays open.
void stepInside() {
    enterRoom();
    arrive();
}

// What a game has earned that was cut off, which is booked already, and what the palace's rank has.
void showAwards(const Value& reply) {
    // The list is taken out before it is cleared, so that the rank's awards are shown and saved
    // once. The game's awards are shown but not saved here, because they are booked already;
    // saving them too would count them twice.
    const Value ofRank = lovePalaceMod().getRankAwardList();
    lovePalaceMod().setRankAwardList({});
    itemMod().saveAwardList(ofRank);
    awardBox({.awards = joined({reply["SportAwardDict"]["AwardList"], ofRank})});
}

// Does for a page already open what `openPalace` does for a new one. The chat of the visited
// palace is given up first; `stepInside` then joins the one at home.
void goHome(const Done& done) {
    const auto arriveFromOther = [](const Value& reply) {
        lovePalaceMod().setCurrentChatPalaceId();
        putOutInvitation();
        stepInside();
        showAwards(reply);
    };
    lovePalaceRequestMod().requestEnterOwnPalace(done.after(arriveFromOther));
}

// The hosts, or the server, may also end the player's own visit.
void takeDeparture(const Value& push) {
    // The player's own element has to be looked up before `deleteVisitorData` removes it, or his
    // own departure could not be told from another's. If he visits as element 7, a push for 7
    // sends him home, while one for 9 just takes that guest off the list.
    const Value element = push["data"]["ElementId"], own = lovePalaceMod().getVisitorElementId(roleMod().getRid());
    const bool isSentAway = !isAtHome() && own && isSameId(element, own);
    lovePalaceMod().deleteVisitorData(element);
    if (!isSentAway) return;
    // No button started this, so an empty `Done` stands in for the one that `goHome` expects.
    goHome(Done().after([] {
        Module::toast(text("VISIT_ENDED"));
        eventManager().dispatchEvent("update_palace_construction_value");    // the page shows another palace now
    }));
}

// Given as the `Visit` to the tabs of guests and rankings and to the box of hosts, so each way to
// another palace ends here. `stepInside` waits for the reply, as it works on the palace then
// shown.
void visit(const Value& palaceId, const Done& done) {
    const auto announce = [] {
        stepInside();
        Module::toast(text("NOW_VISITING"));
    };
    lovePalaceRequestMod().requestVisitPalace(palaceId, done.after(announce));
}

// Clean-up of the page. After a logout there is nobody to sign off, so it stops before it touches
// chat, server or music.
void leave() {
    if (!runtime().alreadyLogin) return;
    lovePalaceMod().setCurrentChatPalaceId();
    lovePalaceRequestMod().requestPalaceOut(lovePalaceMod().getShowPalaceId());
    // Stopped before the reset, which would otherwise forget which music is to be stopped.
    musicMod().newStop(loveMusicMod().getModifyMusic());
    loveMusicMod().resetModifyMusic();
}

// The hall

void rename(const Done& done) {
    constexpr int longestName = 20;
    // The current name appears as the placeholder and the price in the text, so the player sees
    // both before he types.
    pickText({.title = text("RENAME"),
                 .text = text("RENAME_TEXT", {{"{price}", priceText(priceOf(LovePalaceRequestMod::renamePalace))}}),
                 .placeholder = lovePalaceMod().getTbCrossCouplePalace()["PalaceName"].text(),
                 .mostLetters = longestName},
        [done](const std::string& name) { lovePalaceRequestMod().requestChangePalaceName(name, done); });
}

// `roles` is keyed by role id, so the ids are first put in a list for the rows, and each row looks
// its role up again.
void showPeople(Sheet& sheet, const Value& roles, bool areOwners) {
    const Value roleIds = Value::table();
    for (const auto& [roleId, role] : roles.fields()) roleIds.push(roleId);
    sheet.rows(roleIds, [=](const Value& roleId) {
        const Value role = roles[roleId];
        Row row = personRow(role["NickName"], role["SmallHeadId"], role["ServerId"]);
        row.note = text(areOwners ? "OWNER" : "VISITOR");
        // Requests about a visitor name his element, not his role id. Without an element he cannot
        // be expelled, and the button is left out.
        const Value element = lovePalaceMod().getVisitorElementId(roleId);
        const auto expel = [element](const Done& done) {
            // The guest is taken off the list with the reply, without waiting for the push about
            // his departure.
            lovePalaceRequestMod().requestExpelPalaceVisitor(
                element, done.after([element] { lovePalaceMod().deleteVisitorData(element); }));
        };
        if (!areOwners && isAtHome() && element) row.actions = {{text("EXPEL"), expel, Action::plain}};
        // A known figure takes the place of the server's name, which `personRow` put in the
        // detail.
        if (const Value figure = imageGuideMod().getImageGuideByItemId(role["CharacterId"])["CharacterName"])
            row.detail = text("SHOWN_AS", {{"{name}", figure.text()}});
        // Cannot clash with the button for expelling: that one is for visitors, this one for the
        // player's own row among the owners.
        if (areOwners && roleMod().judgeIsSelf(roleId)) row.actions = {{text("FIGURE"), openFigures, Action::plain}};
        return row;
    });
}

Cell pieceCell(const Value& element) {
    const Value id = element["FurnitureId"];
    return {.icon = Icon::item(ITEMTYPE::PALACE_FURNITURE, id),
        .label = loveFurnitureMod().getFurnitureCfg(id)["Name"].text(common("UNKNOWN_ITEM"))};
}

void showHall(Sheet& sheet) {
    const LovePalaceMod& palace = lovePalaceMod();
    const Value record = palace.getTbCrossCouplePalace(), next = palace.getNextPalaceCfgByProsperity();
    sheet.status(record["PalaceName"].text(text("PALACE")),
        common("LEVEL", {{"{num}", amount(palace.getCurPalaceCfgByProsperity()["PalaceLv"])}}));
    sheet.status(text("PROSPERITY"), experienceText(record["Prosperity"], next["Prosperity"]));
    showPeople(sheet, palace.getPalaceOwnerDict(), true);
    showPeople(sheet, palace.getPalaceVisitorsDict(), false);
    sheet.heading(text("FURNISHINGS"));
    sheet.cells(palace.getLayout().getPlaceFurniture(), pieceCell);
    // One button with two uses: the owner can rename the palace, a guest can go home.
    sheet.button(
        isAtHome() ? Action{text("RENAME"), rename, Action::plain} : Action{text("GO_HOME"), goHome, Action::plain});
    sheet.button({text("VISIT_OTHERS"), [] { openHosts(visit); }, Action::plain});
    sheet.button({words("ENTRANCES", "CHAT"),
        [] {
            joinChat();
            chatDialog::showChat(CHAT::PALACE);
        },
        Action::plain});
    sheet.button({text("ROOM"), enterRoom});
}

// Who pays a visit has to tell now and then that he is still there.
void stayAsGuest() {
    // The element is looked up anew at each call, since it changes with the visit. At home, or
    // when the player is not among the visitors, nothing is sent.
    const Value element = lovePalaceMod().getVisitorElementId(roleMod().getRid());
    if (!isAtHome() && element) lovePalaceRequestMod().requestRefreshPalaceVisitTime(element);
}

// Runs on the server's reply to entering, so the palace is known before the page is built. The one
// `Audition` made here goes both to the music tab and to the tick that ends it.
void openPalace(const Value& reply) {
    constexpr int stayingSeconds = 30;
    const auto audition = std::make_shared<Audition>();
    // The counter sits behind a pointer because a plain copy in the lambda could not be changed.
    // It starts at 0, so a guest reports at seconds 30, 60, 90 and so on, while the trial of music
    // is checked at each tick.
    const auto tick = [=, seconds = std::make_shared<int>()] {
        if (++*seconds % stayingSeconds == 0) stayAsGuest();
        audition->eachSecond();
    };
    const auto takeVisitor = [](const Value& push) {
        lovePalaceMod().insertVisitorData(push["data"]["Element"], push["data"]["ClientShowRoleDict"]);
    };
    open({.title = text("PALACE"),
        .tabs = {{.label = text("HALL"), .show = showHall}, barbecue::barbecueTab(), palaceShopTab(), collectionTab(),
            musicTab(audition), guestsTab(visit), rankingTab(LoveRankMod::couples, visit),
            rankingTab(LoveRankMod::palaces, visit)},
        .refreshOn = {"update_palace_construction_value"},
        .fetchOn = {"update_love_anecdotes_game_data"},
        .hears = {{pushes::visitorCame, takeVisitor}, {pushes::visitorLeft, takeDeparture}},
        .opened = stepInside,
        .eachSecond = tick,
        .cleanUp = leave});
    // Comes after `open`, so that the box of awards appears over the palace's page.
    putOutInvitation();
    showAwards(reply);
}

void showGate(Sheet& sheet) {
    // The page opens from the reply, not from the press of the button, so a request that brings
    // none leaves the player at the gate.
    const auto enter = [](const Done& done) { lovePalaceRequestMod().requestEnterOwnPalace(done.after(openPalace)); };
    const bool isBuilt = lovePalaceMod().isOwnPalaceNow();
    const Action build =
        withPrice({.label = text("BUILD"),
                      .run = [](const Done& done) { lovePalaceRequestMod().requestCreateSinglePalace(done); },
                      .question = text("BUILD_QUESTION")},
            priceOf(LovePalaceRequestMod::buildPalace));
    sheet.row({.icon = Icon::picture("glyph_house"),
        .title = text(isBuilt ? "OWN_PALACE" : "NO_PALACE"),
        .detail = text(isBuilt ? "OWN_PALACE_TEXT" : "NO_PALACE_TEXT"),
        .actions = {isBuilt ? Action{common("ENTER"), enter} : build}});
}

// An empty string means open. If level 30 is needed, a player of level 30 gets in, and one of 29
// reads the text with 30 in it.
std::string palaceLock() {
    const Value level = LoveTables::getUnlockPalaceRoleLv();
    if (level.integer() <= roleMod().getRoleInfo("RoleLv").integer()) return {};
    return text("PALACE_LOCK", {{"{num}", level}});
}
}

bool isAtHome() { return lovePalaceMod().isPalaceOwner(); }

// The three dots at home count once the player has a palace. The invitation counts without one, so
// that it can lead him to build. A locked tab shows neither.
bool hasPalaceNews() {
    const auto isRed = [](const char* key) { return loveRankMod().getLovePalaceRedPointStatus(key); };
    const bool hasNewsAtHome =
        lovePalaceMod().isOwnPalaceNow() && (isRed("Furniture_Collection") || isRed("Rank") || isRed("Mini_Game"));
    return palaceLock().empty() && (hasNewsAtHome || loveRankMod().getWorldLovePalaceRed());
}

Tab palaceTab() { return {.label = text("PALACE"), .show = showGate, .hasDot = hasPalaceNews, .locked = palaceLock}; }
}
