/*
 * Takes the player into the conquest in two stages. Before the scene come the server tables and
 * the entry reply, with the player's country and special awards; for the map come its own tables
 * and then the map data, whose reply sets up the state of the map, city, tile and minister
 * modules. The country of the visit and the event's sign-up count decide which sign-up popup a
 * player sees. Music is counted as it starts, so that the same number of tracks can be stopped.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordEntryMod.h"

#include "configs/CfgManager.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordItemMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordShopMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/music/MusicMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/timed/tableRows.h"
#include "scene/SceneManager.h"
#include "scene/crossSiegeLord/SiegeLordUi.h"
#include "tools/text.h"

void SiegeLordEntryMod::init() {
    visit.clear();
    startedTracks = 0;
}

void SiegeLordEntryMod::enterCrossSiegeLordScene(Callback<> entered) {
    constexpr int eventIsOver = 5;
    if (!crossSiegeLordMod().checkActivityExist()) return toast(siegeLord::text("POPUP_BOX_TXT", eventIsOver).text());
    // A second tap while an entry is under way is dropped, and its `entered` is not called.
    if (entering.isOpen()) return;
    const Reply arrive = entering.answer([entered](const Value& reply) {
        if (sceneManager().current() != scene) sceneManager().goTo(scene);    // or its way back would lead into itself
        siegeLordUi().showAwards(reply["SpecialAwardList"]);
        entered();
    });
    withServerTables(20258, {}, [this, arrive] { enterSiegeLordScene(arrive); });
}

void SiegeLordEntryMod::enterSiegeLordScene(Reply done) {
    sendAndTake(20250, {}, [this, done](const Value& reply) {
        visit->countryId = reply["CountryId"];
        visit->countryInfo = reply["CountryInfo"];
        // Kept for getAddSpecialAwardList and saved in one go. A reply without awards leaves the
        // earlier list in place.
        if (const Value awards = reply["SpecialAwardList"]) save(*specialAwards = awards);
        siegeLordShopMod().initShopCfgData();
        done(reply);
    });
}

void SiegeLordEntryMod::exitCrossSiegeScene() { sceneManager().back(); }
Value SiegeLordEntryMod::getAddSpecialAwardList() const { return tableOr(*specialAwards); }

void SiegeLordEntryMod::siegeLordSignUp(Reply done) {
    sendWithoutId(20251, picked(activity(), {"FieldId"}), [this, done](const Value& reply) {
        // The reply is taken in before the popup is chosen, since tellOfSignUp goes by the sign-up
        // count in `activity()`.
        crossSiegeLordMod().takeReply(reply);
        role().set("IsSignUp", true);
        tellOfSignUp();
        done(reply);
    });
}

void SiegeLordEntryMod::tellOfSignUp() const {
    const Standing standing = getCrossSiegeLordAllianceStatus();
    if (standing == Standing::withoutCountry &&
        versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::SIGE_LORD::SIGN_UP_OPTIMAIZE))
        return;
    siegeLordUi().getSiegeLordBoxPopup(standing == Standing::neutral ? "neutral_sign_up_popup"
                                       : getSiegeLordSignUpStatus()  ? "number_enough_sign_up_popup"
                                                                     : "fewer_than_sign_up_popup");
}

std::string SiegeLordEntryMod::getCanInterTips() {
    const std::int64_t needed = alliesMod().getAlliesLimit()["AlliesRoleLv"].integer(15);
    // Reaching the level is enough: with 15 needed, 14 gets the tip and 15 an empty text. A level
    // without a name is shown as its number.
    if (roleMod().getRoleInfo("RoleLv").integer() >= needed) return {};
    return extraStringGsub(cfgManager().contents("CROSS_SIEGE_LORD")["SIGN_UP_TIP"],
        {{"#{lvName}#", configTable("TcRoleUpgrade")[needed]["Name"].text(std::to_string(needed))}});
}

std::int64_t SiegeLordEntryMod::fewestSignUps() {
    return siegeLord::getSiegeLordConstantValue("CROSS_SIEGE_COUNTRY_SIGN_MIN_NUM").integer(20);
}

bool SiegeLordEntryMod::getSiegeLordSignUpStatus() const {
    // The least number already counts: with the fallback of 20, 19 are too few and 20 enough.
    return activity()["TotalSignNum"].integer() >= fewestSignUps();
}

SiegeLordEntryMod::Standing SiegeLordEntryMod::getCrossSiegeLordAllianceStatus() const {
    constexpr int neutralCountry = 9;
    const std::int64_t country = visit->countryId.integer();
    // Two ids are special, 9 for neutral and 0 for no country; any other is taken for a real
    // country.
    return country == neutralCountry ? Standing::neutral
           : country == 0            ? Standing::withoutCountry
                                     : Standing::inCountry;
}

SiegeLordEntryMod::Shortage SiegeLordEntryMod::getCrossAllianceSignUpPopupStatus() const {
    // Once enough have signed up, it no longer matters whether this player has.
    return getSiegeLordSignUpStatus() ? Shortage::none
           : role()["IsSignUp"]       ? Shortage::thoughSignedUp
                                      : Shortage::andNotSignedUp;
}

// The server is told for which event the device holds the tables of the map.
void SiegeLordEntryMod::getCrossSiegeLordMapTbData(Callback<> done) {
    constexpr int music = 83;
    // The event id is fixed when the request goes out, so a reply that comes after a change of
    // event is not recorded under the new one.
    const auto fetched = [this, done, askedIn = eventId()](const Value& tables) {
        if (sceneManager().current() == scene) {    // a late reply starts none in the palace
            musicMod().play("scene", music);
            startedTracks++;
        }
        // An empty reply brings no tables, so the event noted on the device stays as it was.
        if (tables.size() > 0) {
            archiveMod().getLocalData().set("cross_siege_lord", askedIn);
            archiveMod().save();
        }
        // The map is asked for after the tables, even if none came, and `done` waits for its
        // reply.
        getEnterSiegeLordMapData([done](const Value&) { done(); });
    };
    const Value heldFor = archiveMod().getLocalData()["cross_siege_lord"];
    serverTbDataMod().updateServerTbData(20262, life.whileAlive(fetched), {}, {{"ActivityId", heldFor ? heldFor : ""}});
}

void SiegeLordEntryMod::stopMusic() {
    // The count is zeroed as it is read, so a second call stops nothing.
    if (const int tracks = std::exchange(startedTracks, 0)) musicMod().newStop(tracks);
}

void SiegeLordEntryMod::getEnterSiegeLordMapData(Reply done) {
    sendAndTake(20201, {}, [this, done](const Value& reply) {
        role().set("oldSelectT", Value::table());
        siegeLordMapMod().dealSiegeLordMap();
        crossSiegeLordMod().getRedBoxList(reply["RedBoxList"]);
        activity().set("ShareVitList", reply["ShareVitList"]);
        siegeLordMinisterMod().initCrossSiegeLordMinisterData();
        role().set("RoleTips", reply["RoleTips"]);
        role().merge(picked(reply, {"PersonSpecialAchieveList"}));
        role().set("wareRed", Value::table());
        for (int tab = 1; tab <= SiegeLordItemMod::tabCount; tab++) siegeLordItemMod().setWareHouseTabRed(tab);
        siegeLordCityMod().initSiegeLordCityOpenStatus();
        done(reply);
        // Runs after `done`, so what the caller needs has to be set above that call.
        siegeLordTileMod().initBuildingPointsCityTag();
        setEntrySecond(true);
    });
}
