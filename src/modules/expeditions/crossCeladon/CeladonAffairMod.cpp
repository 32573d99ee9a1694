/*
 * Sends the player's moves in his waiting affairs to the server and brings the answers back into
 * the event. A request wrapped by `taking` runs its reply through three steps: `prepare` writes
 * the list to be shown into it, `event.takePartial` takes it, and the caller's `done` runs last.
 * `claiming` puts a check of the allies' red mark between the last two. The steps share one reply,
 * so `done` sees what `prepare` has set. Choosing a raid opponent skips all this, and its reply
 * reaches `done` as it came.
 */
#include "modules/expeditions/crossCeladon/CeladonAffairMod.h"

#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/gains.h"
#include "modules/timed/affairs.h"
#include "tools/lists.h"
#include "ui/GameUi.h"
#include "value/lists.h"

using namespace crossCeladon;

namespace {
// That list of the reply, with the score in front, becomes its `AwardList`.
Reply shown(const char* list) {
    // The closure keeps the bare pointer, so the name has to outlive the request; string literals
    // do. If the reply lacks that list, `AwardList` stays as it was.
    return [list](const Value& reply) {
        if (reply[list]) reply.set("AwardList", getCeladonExtraAwardList(reply[list], reply["AddScore"]));
    };
}

void showBothScoresWith(const Value& reply, const Value& awards) {
    reply.set("AwardList", getCeladonExtraAwardList(tableOr(awards), reply["AddScore"], reply["AddAlliesScore"]));
}
}

CeladonAffairMod::CeladonAffairMod() : DailySubject(crossCeladonMod()) {}

Agreed CeladonAffairMod::taking(Reply prepare, Reply done) {
    // Some callers hand in an empty `prepare`, and it is called all the same, so this relies on an
    // empty `Reply` being callable.
    return [this, prepare, done](const Value& reply) {
        prepare(reply);
        event.takePartial(reply);
        done(reply);
    };
}

// What allies have done for the player waits among his affairs, and is marked until the last of it has been claimed.
Agreed CeladonAffairMod::claiming(Reply prepare, Reply done) {
    // The check is passed as the `done` of `taking`, so it runs after `takePartial` and counts the
    // affairs as that left them. With two such affairs and one just claimed, one remains and the
    // mark stays; it goes with the second. The mark is only cleared here, not set.
    return taking(std::move(prepare), [this, done](const Value& reply) {
        const auto isWonByAllies = [](const Value& affair) {
            return affair["AssistInfo"] && affair["AffairStatus"] == 1;
        };
        if (filter(affairsOf(role()["AffairDict"]), isWonByAllies).size() == 0)
            event.reds().set("AssistAwardRed", false);
        done(reply);
    });
}

void CeladonAffairMod::collect(int action, Value fields, Agreed agreed) {
    sendAndHeed(action, std::move(fields), std::move(agreed), [this](const Value& refusal) {
        if (!event.isIn(DailyEvent::awards)) event.closeSecondView(refusal);
    });
}

void CeladonAffairMod::attackPveNpc(const Value& affairId, const Value& fightType, Reply done, Reply failed) {
    // An assist reward takes precedence over a fight reward. If the reply has neither, and no
    // `AwardList` of its own, a list is made from the player's and the allies' scores alone, so
    // that there is still something to show.
    const auto prepare = [](const Value& reply) {
        shown(reply["AssistAwardList"] ? "AssistAwardList" : "FightAwardList")(reply);
        if (!reply["AwardList"]) showBothScoresWith(reply, {});
    };
    play(20507, {{"AffairId", affairId}, {"FightType", fightType}}, taking(prepare, done), failed);
}

void CeladonAffairMod::markPveNpc(const Value& affairId, Reply done) {
    play(20508, {{"AffairId", affairId}}, taking({}, done));
}

void CeladonAffairMod::getPveAward(const Value& affairId, Reply done) {
    play(20509, {{"AffairId", affairId}}, claiming(shown("FightAwardList"), done));
}

void CeladonAffairMod::selectPvpPlayer(const Value& affairId, const Value& enemyIndex, Reply done, Reply failed) {
    play(20510, {{"AffairId", affairId}, {"EnemyIndex", enemyIndex}}, done, failed);
}

void CeladonAffairMod::attackPvpPlayer(const Value& affairId, Reply done, Reply failed) {
    const auto prepare = [](const Value& reply) {
        // An `AwardList` that came without a `FightAwardList` is left as it is. In the other cases
        // the list is built anew with both scores.
        if (reply["FightAwardList"] || !reply["AwardList"]) showBothScoresWith(reply, reply["FightAwardList"]);
    };
    play(20511, {{"AffairId", affairId}}, taking(prepare, done), failed);
}

void CeladonAffairMod::refreshPvpPlayer(const Value& affairId, Reply done) {
    play(20512, {{"AffairId", affairId}},
        taking([this](const Value& reply) { takeLeft(reply["RemainItemList"]); }, done));
}

void CeladonAffairMod::miningTreasureMap(const Value& affairId, const Value& spot, Reply done) {
    // The id is captured by value because the reply comes after this method has returned. The
    // affair that the server sends back replaces the one stored under that id, before
    // `takePartial` and `done` run.
    const auto prepare = [this, affairId](const Value& reply) {
        showScoreIn(reply, "DigAwardList");
        if (const Value map = reply["AffairInfo"]) role().make("AffairDict").set(affairId.text(), map);
    };
    play(20517, {{"AffairId", affairId}, {"Index", spot}}, taking(prepare, done));
}

void CeladonAffairMod::openCeladonUnlockChest(const Value& affairId, Reply done) {
    const auto prepare = [this](const Value& reply) {
        showScoreIn(reply, "ChestAwardList");
        takeLeft(reply["RemainItemList"]);
    };
    play(20518, {{"AffairId", affairId}}, taking(prepare, done));
}

void CeladonAffairMod::markCrossCeladonAssistChest(const Value& affairId, Reply done) {
    play(20519, {{"AffairId", affairId}}, taking({}, done));
}

void CeladonAffairMod::assistCrossCeladonAssistChest(const Value& affairId, Reply done, Reply refresh) {
    // A refusal with `Refresh` 1 carries the chest's present state, which goes to `refresh`. Other
    // refusals are ignored here.
    play(20520, {{"AffairId", affairId}}, taking(shown("AssistAwardList"), done), [refresh](const Value& refusal) {
        if (refusal["Refresh"] == 1) refresh(refusal["AffairInfo"]);
    });
}

void CeladonAffairMod::openCrossCeladonAssistChest(const Value& affairId, const Value& awardType, Reply done) {
    collect(20521, {{"AffairId", affairId}, {"AwardType", awardType}}, claiming(shown("ChestAwardList"), done));
}

void CeladonAffairMod::buyCrossCeladonAlliesGiftForGold(const Value& affairId, const Value& giftId, Reply done) {
    const auto prepare = [this](const Value& reply) {
        // The gold that is left stands in the reply itself and not in a `RemainItemList`, so it is
        // picked out into a table of its own for `takeLeft`.
        takeLeft(picked(reply, {"GameGold"}));
        shown("GiftAwardList")(reply);
    };
    play(20522, {{"AffairId", affairId}, {"GiftId", giftId}}, taking(prepare, done));
}

void CeladonAffairMod::getTreasureGiftReceiveAward(const Value& affairId, Reply done) {
    const auto prepare = [](const Value& reply) {
        const Value score = reply["AddScore"];    // none after the end of the event
        // The score goes behind the awards here. An `AddScore` of 30 adds one entry to the list; a
        // missing or zero score adds none. The joined list is also written back, so `done` gets
        // the same awards that the effect shows.
        const Value awards =
            joined({reply["PresentAwardList"], score.integer() > 0 ? Value::list({scoreEffect(score)}) : Value()});
        reply.set("PresentAwardList", awards);
        if (celadonVisitMod().isVisiting()) gameUi().showNewGettAwardEffect({.itemList = awards});
    };
    collect(20532, {{"AffairId", affairId}}, taking(prepare, done));
}
