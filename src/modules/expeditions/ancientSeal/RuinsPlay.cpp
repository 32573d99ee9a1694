/*
 * Carries out the moves in the ruins that both editions share: sending ministers, walking,
 * searching, opening chests and fighting. Action numbers and field names come from `edition`, and
 * requests go out through `ask`, which adds the id of the ruins. The state lies in `stores`;
 * handlers that need the old role or affair read it before `init2` gets the reply, and `done` runs
 * last.
 */
#include "modules/expeditions/ancientSeal/RuinsPlay.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"

// Takes an empty value for the fields, too: `tableOr` provides a table to hold `RuinsId`.
void RuinsPlay::ask(int action, Value fields, Agreed agreed) {
    fields = tableOr(fields);
    fields.set("RuinsId", idForRequest());
    sendWithoutId(action, fields, std::move(agreed));
}

// For requests that need nothing of the old state. `init2` runs first, so `done` sees the stores
// after it.
void RuinsPlay::askAndApply(int action, Value fields, Reply done) {
    ask(action, std::move(fields), [this, done](const Value& reply) {
        init2(reply);
        done(reply);
    });
}

// Gives an empty table in an edition that does not name its targets, so callers can add further
// fields either way.
Value RuinsPlay::target(Key name, const Value& value) const {
    const Value fields = Value::table();
    if (edition.namesTargets) fields.set(name, value);
    return fields;
}

void RuinsPlay::dispatchMinister(const Value& squareNum, const Value& ministerId, Reply done) {
    askAndApply(edition.actions.dispatch, {{"SquareNum", squareNum}, {edition.ministerField, ministerId}},
        [=, this](const Value& reply) {
            // Noted only once the server has agreed, so a refused minister is not counted as sent.
            stores->sentMinisters.push(ministerId);
            done(reply);
        });
}

void RuinsPlay::move(const Value& squareNum, Reply done) {
    askAndApply(edition.actions.move, {{"SquareNum", squareNum}}, [=, this](const Value& reply) {
        mergeInto(stores->role, {{"SquareNum", squareNum}});
        done(reply);
    });
}

void RuinsPlay::getAncientSealSearchFieldData(Reply done, const Value& squareNum) {
    // Without a square the player's present one is asked for.
    askAndApply(edition.actions.square, target("SquareNum", squareNum ? squareNum : stores->role["SquareNum"]),
        std::move(done));
}

void RuinsPlay::getSearchResult(Reply done) {
    askAndApply(edition.actions.search, target("SquareNum", stores->role["SquareNum"]), std::move(done));
}

void RuinsPlay::openChest(int action, int keyItem, Reply done) {
    const Value fields = target("SquareNum", stores->role["SquareNum"]);
    // Only the ordinary chest names its type, taken from the stored affair; a paid chest has
    // another action number and skips this.
    if (action == edition.actions.chest) fields.set("ChestType", stores->affair["AffairContent"]["ChestInfo"][1][2]);
    askAndApply(action, fields, [=, this](const Value& reply) {
        if (const Value awards = reply["AwardList"]) {
            stores->lastAction.set("AwardList", awards);
            itemMod().saveAwardList(awards);
        }
        // With key 0 no item was used, so `ItemLeft` is not read.
        if (keyItem != 0) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, keyItem, reply["ItemLeft"]);
        done(reply);
    });
}

// Must run before `init2`: the player's own blood is taken from the stored role, as it stood
// before the fight.
void RuinsPlay::noteBlood(const Value& enemyBlood) {
    stores->lastAction.set("LastEnemyMinisterBlood", enemyBlood);
    stores->lastAction.set("LastMinisterBlood", stores->role["MinisterBlood"]);
}

void RuinsPlay::fightPlayer(int action, Value enemy, Reply done) {
    ask(action, std::move(enemy), [this, done](const Value& reply) {
        const Value outcome = reply["AffairInfo"]["AffairContent"]["BattleStatus"];
        if (const Value blood = reply["LastEnemyMinisterBlood"]) noteBlood(blood);
        // The points at stake lie in the affair stored before the fight, not in the reply. A win
        // notes them as a gain; a loss notes all the inside points held, so 40 held gives -40.
        // Other outcomes note no score.
        if (outcome == playerBeaten) noteScore(stores->affair["AffairContent"]["LastBattleInSidePoint"].integer(), 0);
        if (outcome == lostToPlayer) noteScore(-stores->role["InSidePoint"].integer(), 0);
        init2(reply);
        done(reply);
    });
}

void RuinsPlay::fightRobot(Reply done) {
    // Like `fightPlayer`, but the enemy's blood comes from the stored affair, and outside points
    // count as well. The affair and the role are read before `init2` for the same reason.
    const auto fought = [this, done](const Value& reply) {
        const Value outcome = reply["AffairInfo"]["AffairContent"]["RobotBattleStatus"];
        const Value robot = stores->affair["AffairContent"], role = stores->role;
        if (outcome == robotBeaten || outcome == lostToRobot) noteBlood(robot["RobotBlood"]);
        if (outcome == robotBeaten)
            noteScore(robot["RobotInSidePoint"].integer(), robot["RobotOutSidePoint"].integer());
        if (outcome == lostToRobot) noteScore(-role["InSidePoint"].integer(), -role["OutSidePoint"].integer());
        init2(reply);
        done(reply);
    };
    ask(edition.actions.robotFight, target("RobotId", stores->affair["AffairContent"]["RobotId"]), fought);
}

void RuinsPlay::recover(int action, Value items, Reply done) {
    askAndApply(action, std::move(items), [done](const Value& reply) {
        itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, potion, reply["ItemLeft"]);
        done(reply);
    });
}

void RuinsPlay::getRuinBattleInfo(Reply done) {
    const Value fields = edition.asksQuietly ? Value{{"notLoading", true}} : Value();
    // Hands over the fights without `init2`, so looking at them leaves the stores alone.
    ask(edition.actions.battles, fields, [done](const Value& reply) { done(reply["SquareAffairInfo"]); });
}

void RuinsPlay::getLimitActiveReward(const Value& subType, int awardIndex, Reply done) {
    ask(edition.actions.claimStep, {{edition.goalField, subType}, {"AwardIndex", awardIndex}},
        [done](const Value& reply) {
            itemMod().receive(reply["AwardList"]);
            // The caller gets the new status of the goals and has to apply it; nothing is stored
            // here besides the awards.
            done(reply["AchieveStatus"]);
        });
}

// Rows count from 1, and the divider pushes down the first read report and those below it. With a
// row height of 100 and `firstRead` 3, the offsets are 60, 160, 280, and `newCount` is 2. A
// `firstRead` of 1 means nothing new stands above, so there is no divider, just as with 0.
RuinsPlay::ReportRows RuinsPlay::layOut(const Value& reports, int rowHeight, int firstRead) {
    constexpr int top = 60, divider = 20;
    const bool isDivided = firstRead > 1;
    ReportRows rows;
    for (int row = 1; row <= reports.length(); row++)
        rows.offsets.push_back(top + (row - 1) * rowHeight + (isDivided && row >= firstRead ? divider : 0));
    if (isDivided) {
        rows.newCount = firstRead - 1;
        rows.firstReadId = reports[firstRead]["AffairId"];
    }
    return rows;
}
