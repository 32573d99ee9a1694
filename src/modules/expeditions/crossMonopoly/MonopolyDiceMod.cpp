/*
 * Sends the requests for rolls, vitality and the cells that the player settles alone, and works
 * each reply into the role record before the caller hears of it. A roll brings the whole affair of
 * the cell reached: its awards are saved, the token gets its new cell, and `MonopolyVisitMod`
 * queues what is to be shown. The award of the starting cell can send the token on, and then goes
 * the same way.
 */
#include "modules/expeditions/crossMonopoly/MonopolyDiceMod.h"

#include "engine/display/Errand.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/expeditions/crossMonopoly/gains.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/shownAwards.h"
#include "value/lists.h"

namespace {
// Five of the actions sent below, with the fields of their replies that hold awards; the second
// lies inside the affair.
const AwardFields ofCells{{{20005, 20006, 20008, 20009, 20016}, {"AwardList", "AffairInfo.ItemAwardList"}}};
}

void MonopolyDiceMod::throwingDice(int rollType, std::int64_t diceNum, Reply done, Reply failed) {
    const auto thrown = [this, done](const Value& reply) {
        const Value affair = reply["AffairInfo"], content = affair["AffairContent"];
        reply.merge(picked(affair, {"AddScore", "AddCoin"}));
        takeLeft(reply["RemainItem"]);    // before the awards, among which the same item may be
        takeAffair(reply);
        reply.set("double", crossMonopoly::checkUseBuffType(reply["UseBuffDict"], affair["AffairClass"]));
        // The cell's popup is given the affair and not the whole reply, so the affair needs the
        // mark as well.
        if (affair.isTable()) affair.set("double", reply["double"]);

        // The cell is read from the role record, so this must follow `takeAffair`, which hands the
        // reply to that record.
        crossMonopolyMod().updateOwnToken({{"NewGridId", role()["GridId"]}});
        if (const Value token = crossMonopolyMod().ownToken(); token && content) {
            token.set("NewSecretId", content["SecretId"]);
            token.set("NewStageId", content["StageId"]);
        }
        // The queue gets the reply only now, with its gains and `double` already filled in.
        monopolyVisitMod().initPopEventList(reply);
        done(reply);
    };
    send(20006, {{"RollType", rollType}, {"DiceNum", diceNum}}, thrown, std::move(failed));
}

// The affair's buff state and content are lifted to the top of the reply first, so that
// `takePartial` is given them there.
void MonopolyDiceMod::takeAffair(const Value& reply) const {
    reply.merge(picked(reply["AffairInfo"], {"BuffStat", "AffairContent"}));
    itemMod().saveAwardList(reply["AffairInfo"]["ItemAwardList"], itemsId());
    event.takePartial(reply);
}

// `gain` is that of a single purchase: 10 bought 3 times shows 30. A late reply shows no gain, but
// what it brings is still taken.
void MonopolyDiceMod::monopolyBuyVit(const Value& vitId, std::int64_t gain, Reply done, std::int64_t times) {
    send(20007, {{"VitId", vitId}, {"Count", times}}, [=, this](const Value& reply) {
        if (!Errand::isLate()) showVitalityGain(double(gain) * double(times));
        for (const Value& left : reply["RemainItemList"].items()) {
            if (left["GameGold"]) takeGold(left);
            else if (left["ItemType"]) takeLeft(left);
        }
        event.takePartial(reply);
        eventManager().dispatchEvent("update_monopoly_vit");
        eventManager().dispatchEvent("update_battle_ui_vit");
        done(reply);
    });
}

void MonopolyDiceMod::getReceiveVitPort(const Value& recordId, Reply done) {
    sendFromBoard(20036, {{"RecordId", recordId}}, merging([done](const Value& reply) {
        eventManager().dispatchEvent("update_monopoly_vit");
        done(reply);
    }));
}

void MonopolyDiceMod::selectMinimumReward(const Value& lapAwardType, Reply done) {
    sendFromBoard(20005, {{"LapAwardType", lapAwardType}}, [this, done](const Value& reply) {
        role().merge(picked(reply, {"LapAwardType"}));
        done(reply);
    });
}

void MonopolyDiceMod::chooseStartingGridAward(int investType, Reply done) {
    sendFromBoard(20008, {{"InvestType", investType}}, [this, done](const Value& reply) {
        updateInvestData(reply);
        done(reply);
    });
}

void MonopolyDiceMod::updateInvestData(const Value& reply) {
    // This has to come before the loop: with an `AddScore` of 50 here and 20 in the affair, the
    // award list shows 50 and the reply then carries 20. An affair's 0 would leave the 50.
    takeAwardsAndGains(reply);    // with its own gains, which those of the next cell replace below
    for (const char* gain : {"AddScore", "AddCoin"})
        if (const Value ofCell = reply["AffairInfo"][gain]; ofCell.number() > 0) reply.set(gain, ofCell);
    takeAffair(reply);
    const Value from = crossMonopolyMod().ownToken()["OldGridId"], to = reply["GridId"];
    // The token moves only if the reply names another cell: from 1 to 5 queues a move and the new
    // cell, from 1 to 1 nothing.
    if (from && to && !isSameId(from, to)) {
        crossMonopolyMod().updateOwnToken({{"NewGridId", to}});
        monopolyVisitMod().initPopEventList(reply);
    }
    noteDoubling(reply);
    eventManager().dispatchEvent("update_monopoly_top_info");
    takeGold(reply);
}

void MonopolyDiceMod::chooseBuffCard(Reply done) {
    sendFromBoard(20009, {}, [this, done](const Value& reply) {
        // The buff's id waits here until `MonopolyVisitMod::updateViewData` tells the views of it.
        if (const Value buffId = reply["NewBuffId"]) event.local().set("updateBuff", buffId);
        event.takePartial(reply);
        if (reply["AddVit"].number() > 0) eventManager().dispatchEvent("update_monopoly_vit");
        done(reply);
    });
}

void MonopolyDiceMod::getPlotAward(Reply done) {
    sendFromBoard(20016, {}, [this, done](const Value& reply) {
        // The list must exist even if the story brought no items, as the score and coupons are
        // added to it next.
        reply.make("AwardList");
        takeAwardsAndGains(reply);
        event.takePartial(reply);
        const Value story = reply["AffairContent"]["StoryId"], stage = reply["AffairContent"]["NewStoryStage"];
        if (story && stage) role().make("StoryProgress").set(story.text(), stage);
        noteDoubling(reply);
        done(reply);
    });
}
