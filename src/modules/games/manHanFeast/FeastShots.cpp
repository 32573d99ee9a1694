/*
 * Sends shots and cheat items to the server, stores what it settles, and checks the screen's field
 * against the result. Both go through fire, which notes the old score and special food flag, sends
 * the request, and hands an agreed reply to updateData and then takeShot. The screen then asks for
 * the balls to add, the points gained and whom the player has overtaken. These answers describe
 * the last reply, so they must be read before the next one.
 */
#include "modules/games/manHanFeast/FeastShots.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"
#include "modules/timed/vitality.h"

using namespace feast;

namespace {
const AwardFields ofShots{{{17504, 17505, 19404, 19405}, {"ScoreUpgrade.AwardList"}}};
}

void FeastShots::getSecondSceneData(const Value& level, Reply done) { load(Action::playScene, level, std::move(done)); }

void FeastShots::replayGame(const Value& level, Reply done) { load(Action::replay, level, std::move(done)); }

void FeastShots::load(Action action, const Value& level, Reply done) {
    event.request(event.edition.action(action), {{"LevelType", level}}, [this, done](const Value& reply) {
        event.updateData(reply);
        done(reply);
    });
}

void FeastShots::getShotBallResult(const Value& level, const Value& ballIndex, Reply done) {
    const auto unmask = [this](const Value&) { event.tell("man_han_zuma_can_tap_mask", {{"isHide", true}}); };
    fire(Action::shot, {{"BallIndex", ballIndex}, {"LevelType", level}}, std::move(done), {.beforeToast = unmask});
}

void FeastShots::getCheatResult(const Cheat& cheat, Reply done) {
    // Only across servers does a refused cheat restore the ball and the fire effect, after the
    // toast.
    const auto giveBallBack = [this](const Value&) {
        if (!event.isCross) return;
        event.tell("man_han_zuma_set_cheat_use_mask", {{"show", false}});
        event.tell("man_han_zuma_show_ball_again");
        event.tell("man_han_feast_fire_ball", {{"showFire", true}});
    };
    fire(Action::cheat, {{"ItemId", cheat.cheatId}, {"BallIndex", cheat.index}, {"LevelType", cheat.levelType}},
        std::move(done), {.afterToast = giveBallBack});
}

void FeastShots::fire(Action action, const Value& fields, Reply done, WhenFailed failed) {
    // Noted before the request, since updateData overwrites both. getShotBallScore needs the old
    // score: 1200 before and 1350 after make 150.
    state.oldScore = role()["CurScore"];
    state.wasFirstFoodAhead = role()["IsFirstGetSpecialFood"];
    const auto agreed = [this, action, done](const Value& reply, const Value& sent) {
        event.updateData(reply);
        if (action == Action::cheat) itemMod().takeLeft(reply["RemainItem"]);
        takeShot(reply, sent["LevelType"]);
        done(reply);
    };
    event.request(event.edition.action(action), fields, agreed, std::move(failed));
}

void FeastShots::takeShot(const Value& reply, const Value& level) {
    // A reply without new balls stores an empty list, so those of the shot before are not added
    // again.
    role().set("NewBallList", tableOr(reply["NewBallList"]));
    if (const Value upgrade = reply["ScoreUpgrade"]) {
        role().set("ScoreUpgrade", upgrade);
        notices(level).upgradeFlag = true;
        itemMod().saveAwardList(upgrade["AwardList"]);
    }
    // True only if this very reply turns the flag from 1 to 0; a reply that leaves it out gives
    // false.
    state.firstGetSpecFood = state.wasFirstFoodAhead == 1 && reply["RoleCfg"]["IsFirstGetSpecialFood"] == 0;
    // updateData lets the ActiveValue at the top of the reply win; taking it again makes the one
    // in RoleCfg final. It must be in place before setManhanActiveRed reads the pass.
    takePresent(event.getManHanFeastActiveFuncData(), reply["RoleCfg"], {"ActiveValue"});

    event.tell("update_manhan_lucky_draw_btn_red", true);
    event.setManhanActiveRed();
    event.tell("update_man_han_active_redPoint");
    event.setManhanVitRed();
}

Value FeastShots::checkBallQueryAndGetAdd(const Value& playedField) const {
    const Value released = tableOr(role()["NewBallList"]);
    const auto mismatch = queue().check(playedField, released.size());
    // A matching field may still return an empty list, meaning no balls to add. That differs from
    // the empty Value returned on a mismatch.
    if (!mismatch) return released;

    Module::toast("MAN_HAN_FEAST", "FORCE_FLASH_SECOND_DIALOG");
    const Value sides = {{"Server", getBallQuery()}, {"Client", playedField}, {"NewBallList", released}};
    archiveMod().saveCostumeInfo({{"ActionId", std::to_string(event.edition.action(Action::shot))},
        {"CostumeLog", sides.json()}, {"Type", "Failed to verify data.Code:" + std::to_string(int(*mismatch))}});
    event.tell("man_han_feast_force_flash");
    return {};
}

std::int64_t FeastShots::getShotBallScore() const { return role()["CurScore"].integer() - state.oldScore.integer(); }

std::int64_t FeastShots::getMoveBack(std::int64_t combo) const {
    return retreatAfter(combo, event.getManHanFeastComboCfg());
}

FeastShots::Overtaking FeastShots::getManHanFeastHistoryRank() const {
    // takeOvertaking clears both scores when a reply has no history, which is what makes this
    // nobody.
    if (!role()["PreviousScore"] && !role()["LatterScore"]) return Overtaking::nobody;
    return role()["OneRank"] == 1 ? Overtaking::everybody : Overtaking::somebody;
}

// Vitality and cheat items

void FeastShots::setVitInfo(Key name, const Value& value) const {
    // An empty value is ignored, so this cannot clear a field.
    if (value) role().make("Vit").set(name, value);
}

void FeastShots::getBuyVitData(Reply done) {
    event.request(event.edition.action(Action::vitality), {}, [this, done](const Value& reply) {
        for (const Value& left : reply["RemainItemList"].items())
            if (const Value gold = left["GameGold"]) roleMod().updateResource("Golds", gold);
        event.takeVitality(reply);
        done(reply);
    });
}

Value FeastShots::getTcVitCfg(const Value& vitType, const Value& vitId) {
    return tableOr(getCommonVit(vitType, vitId));
}

Value FeastShots::getCheatItemInfo(const Value& itemId) {
    return configRowOrAll("TcItemBanquetCheat", "ItemId", itemId);
}

std::int64_t FeastShots::getCheatItemCanUseTime(const Value& itemId) const {
    // CheatStat is keyed by the id as text. A limit of 3 with 1 use leaves 2; an item not used yet
    // counts as 0 uses.
    return getCheatItemInfo(itemId)["UseLimit"].integer() - role()["CheatStat"][itemId.text()].integer();
}

bool FeastShots::isVitFull() const {
    // Without a Remaining the -1 keeps this false, so vitality not yet loaded does not block a
    // cheat.
    return getVitInfo()["MaxRounds"].integer() <= getVitInfo()["Remaining"].integer(-1);
}

bool FeastShots::getCanUseVitCheat() const {
    if (isVitFull()) Module::toast("MAN_HAN_FEAST", "VIT_MAX_TIP");
    return !isVitFull();
}
