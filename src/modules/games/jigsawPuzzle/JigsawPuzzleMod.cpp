/*
 * Keeps the state of the jigsaw event and sends its requests. Role data at login and later sync
 * blocks are merged into login.entrance, from which the activity, the player's role and the
 * pictures are read, while view holds what the screen shows and is built from it. Entering cleans
 * the view, merges the reply and then rebuilds the awards and the lists of pictures. Replies to
 * later requests go through takePicture, takeRole and buyPuzzleFragment, and placing or buying
 * pieces ends with an event for the screens.
 */
#include "modules/games/jigsawPuzzle/JigsawPuzzleMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/SHOP_TYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"
#include "modules/store/topUp/TopUpMod.h"
#include "modules/timed/StageWindow.h"
#include "scene/SceneManager.h"
#include "tools/time.h"

void JigsawPuzzleMod::init() {
    const Value block = dataMod().getRoleData("PuzzleActivity");
    // The old state goes first, because forgetEvent also resets the reds and the entrance that the
    // next lines fill.
    forgetEvent();
    if (block["ActivityData"].size() > 0) updateEntranceDate(block["ActivityData"], "ActivityData");
    login.reds.task = block["PuzzleRedDot"] == Value(true);
}

// Assigning empty structs brings back their defaults, so the poster flag is on again, the ticks
// are gone and picture 1 of the primary kind is shown.
void JigsawPuzzleMod::forgetEvent() {
    login = {};
    view = {};
}

void JigsawPuzzleMod::updateEntranceDate(const Value& fields) {
    // The id is noted before the merge, so nothing that noteEvent clears can take the new fields
    // with it.
    noteEvent(fields["ActivityData"]["ActivityId"]);
    login.entrance.merge(tableOr(fields));
}

// Does what init does without forgetting first, then refreshes the red dots outside the jigsaw.
// The flag is set after the activity is merged, and a block without PuzzleRedDot turns it off.
void JigsawPuzzleMod::updataActivityInfoCfg(const Value& block) {
    if (block["ActivityData"].size() > 0) updateEntranceDate(block["ActivityData"], "ActivityData");
    login.reds.task = block["PuzzleRedDot"] == Value(true);
    updateEntranceDate(login.reds.task, "PuzzleRedDot");
    groupShopPackMod().getSummaryRed();
    eventManager().dispatchEvent("ui_update_new_group_purchase_btn_show");
}

bool JigsawPuzzleMod::getIsJPuActivityTime() const {
    return isNowBetween(getActivityCfg()["StartTime"], getActivityCfg()["EndTime"]);
}

bool JigsawPuzzleMod::getActivityLastDay() const {
    // The usable flag is the result of the last setPuzzleRedState; it is not worked out here.
    return isToday(getActivityCfg()["EndTime"]) && (login.reds.usable || getPuzzleActivityScore() > 0);
}

bool JigsawPuzzleMod::getPuzzleEnterRed() const {
    const Reds& red = login.reds;
    return red.give || hasGifts() || red.task || red.usable || red.entrance;
}

Value JigsawPuzzleMod::getFragmentLordTbData(const char* name) {
    return tableOr(serverTbDataMod().getServerTbDataWithTbName(name));
}

void JigsawPuzzleMod::setPuzzleActivityScore(const Value& score) {
    // The score is written through a handle into the stored role. Without a role, tableOr yields a
    // table that nothing keeps, so the size check skips the write.
    if (score && getEnterPuzzleRole().size() > 0) getEnterPuzzleRole().set("Score", score);
}

std::int64_t JigsawPuzzleMod::getOmnipotentFragmentNum() {
    return itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, universalId);
}

void JigsawPuzzleMod::takePicture(const Value& reply) {
    const Value picture = reply["PuzzleRecord"];
    // The id of the reply is passed on, so the right record is replaced even if another picture is
    // shown by now.
    if (picture["PuzzleId"].integer() > 0) updataPuzzleIDInfo(picture, picture["PuzzleId"]);
}

void JigsawPuzzleMod::takeRole(const Value& reply) {
    if (reply["PuzzleRole"].isTable()) updateEntranceDate(reply["PuzzleRole"], "PuzzleRole");
}

void JigsawPuzzleMod::takeUniversalPieces(const Value& reply) {
    if (const Value count = reply["Count"]) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, universalId, count);
}

void JigsawPuzzleMod::tellPicturesChanged() { eventManager().dispatchEvent("jpu_refresh_puzzle_view_picture_red"); }

void JigsawPuzzleMod::reqJPuEnterTBActivity(Callback<> done) {
    // Without a template there are no tables to ask for: done runs at once and no enter request is
    // sent.
    if (getTemplateId() == "") return done();
    withServerTables(20715, getTemplateId(), [=, this] { reqJPuEnterActivity(done); });
}

void JigsawPuzzleMod::reqJPuEnterActivity(Callback<> done) {
    // This must come before the reply is handled, since it empties the awards and picture lists
    // that are built there.
    cleanPuzzleData();
    send(20701, {{"ActivityId", getActivityID()}}, [=, this](const Value& reply) {
        updateEntranceDate(reply);
        // Needs the merged activity, whose TemplateId picks the award rows.
        setAllAwardConfig();
        updataMainPuzzleRecord();
        login.reds.task = bool(reply["TaskRed"]);
        done();
    });
}

void JigsawPuzzleMod::reqPlacePuzzleFragment(
    const Value& fragmentId, const Value& position, bool isUniversal, Callback<> done) {
    const Value fields = {{"ActivityId", getActivityID()}, {"PuzzleId", getPuzzleID()}, {"FragmentId", fragmentId},
        {"PuzzlePosition", position}, {"IsReuseFragment", int(isUniversal)}};
    send(20702, fields, [=, this](const Value& reply) {
        takePicture(reply);
        takeRole(reply);
        if (isUniversal) takeUniversalPieces(reply);
        // Sent after the records are updated, so that listeners read the new pieces.
        tellPicturesChanged();
        done();
    });
}

void JigsawPuzzleMod::reqGetPuzzleAward(int type, const Value& index, Reply done) {
    const Value fields = {
        {"ActivityId", getActivityID()}, {"PuzzleId", getPuzzleID()}, {"AwardType", type}, {"Index", index}};
    send(20703, fields, [=, this](const Value& reply) {
        takeRole(reply);
        takePicture(reply);
        // The award for a whole picture is saved under itemsId instead of being received here;
        // awards for rows and columns are received at once.
        if (type == ofPicture) itemMod().saveAwardList(reply["AwardList"], itemsId());
        else receive(reply["AwardList"]);
        done(reply);
    });
}

void JigsawPuzzleMod::reqBuyRandomFragment(std::int64_t count, Reply done) {
    send(buyPiece, {{"ActivityId", getActivityID()}, {"Count", count}}, [=, this](const Value& reply) {
        // The reply names the added pieces and brings no picture record, so they are counted up
        // locally.
        buyPuzzleFragment(reply["AddFragment"]);
        takeRole(reply);
        if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
        tellPicturesChanged();
        done(reply);
    });
}

void JigsawPuzzleMod::gotoGiftBoxView(Reply listener) {
    commonMod().gotoToShopView(
        {.selectedIndex = SHOP_TYPE::GIFT, .otherParams = {}, .listener = listener, .endListener = {}});
}

void JigsawPuzzleMod::gotoTimeLimitAcitvity() {
    topUpMod().askTopUpList([](const Value&) {
        // The list is known once the request has been answered, so the choice between toast and
        // dialog is made inside the callback.
        if (topUpMod().getTopUpList().size() == 0)
            return toast(cfgManager().contents("NAADAM")["LACK_STONE_POPUPS"][2].text());
        eventManager().dispatchEvent("__main_dialog_hide_effect");
        sceneManager().showOverlay("mainUi.topUpAwardDialog");
    });
}
