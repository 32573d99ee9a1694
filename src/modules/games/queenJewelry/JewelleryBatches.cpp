/*
 * Sends the queued batches of moves to the server one after another and acts on its verdict. An
 * accepted batch leaves the queue and the next one follows, until the queue is empty or an
 * upgrade, the end of the game or a failure breaks the chain. Where the server disagrees, its
 * board replaces the local one if the reply holds it. The callback gets the ending, by which
 * JewelleryPlay decides whether to load the board anew.
 */
#include "modules/games/queenJewelry/JewelleryBatches.h"

#include "modules/games/queenJewelry/intimacy.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace jewellery;

namespace {
const AwardFields ofBatches{{{16603, 19103}, {"Result.1.ScoreUpgrade.AwardList"}}};
}

void JewelleryBatches::setMoveT(Change change, const Value& batch) {
    if (change == append) queue.push(batch);
    else if (change == dropOldest) queue.remove(1);
    else if (change == dropAll) queue.clear();
}

void JewelleryBatches::getMoveSceneData(const Value& batch, Ended ended) {
    constexpr int busy = 104;
    const auto answered = [this, ended](const Value& reply) {
        if (reply["Stat"] == 0) return takeCheck(reply, ended);
        // A busy server leaves the batch in the queue to be sent again. The retry reads the queue
        // afresh, since it may have been emptied during the wait.
        if (reply["Stat"] == busy) return event.performWithDelay(1, [this, ended] { sendOldest(ended); });
        if (reply) Module::toast(reply["Info"].text());
        ended(Ending::failed);
    };
    event.ask(event.edition.action(Action::batch), {{"MoveInfoList", batch.json()}}, answered);
}

void JewelleryBatches::sendOldest(const Ended& ended) {
    if (queue.size() > 0) getMoveSceneData(queue[1], ended);
    else ended(Ending::failed);
}

void JewelleryBatches::takeCheck(const Value& reply, const Ended& ended) {
    constexpr int overruled = 0, accepted = 1, mismatch = 100;
    const Value result = tableOr(reply["Result"][1]), check = firstOf({result["CheckResult"], reply["CheckResult"]});
    if (check == accepted) return takeAccepted(result, ended);
    if (check == overruled) return ended(takeOverruled(result));
    if (check != mismatch) return ended(Ending::failed);

    setMoveT(dropOldest);
    const bool isReplaced = takeServersBoard(result);
    Module::toast("QUEENJEWLRY", "ERROR_TIPS");
    ended(isReplaced ? Ending::replaced : Ending::failed);
}

void JewelleryBatches::takeAccepted(const Value& result, const Ended& ended) {
    setMoveT(dropOldest);
    // What remains was counted down here, also for the moves that still wait.
    takePresent(event.changeRoleRecord().make("VitData"), result["VitData"], {"ChargeAt"});
    event.setExceedHistory(result["ExceedHistory"]);

    // An upgrade breaks the chain although batches may remain; JewelleryPlay keeps them for this
    // ending and sends them before it loads a board.
    if (result["ScoreUpgrade"]) {
        showUpgrade(result, true);
        return ended(Ending::upgraded);
    }
    if (result["OverData"]) {
        event.tell("Loading_View");
        showGameOver(result);
        return ended(Ending::gameOver);
    }
    if (queue.size() > 0) return sendOldest(ended);
    for (const char* suffix : {"Loading_View", "get_unlock_award", "close_func", "tap_cheat_func", "go_to_active_func"})
        event.tell(suffix);
    ended(Ending::accepted);
}

JewelleryBatches::Ending JewelleryBatches::takeOverruled(const Value& result) {
    // Later batches were played on top of the refused one, so none of them can stand.
    setMoveT(dropAll);
    const bool isReplaced = takeServersBoard(result);
    if (result["ScoreUpgrade"]) showUpgrade(result, false);
    else if (result["OverData"]) showGameOver(result);
    return isReplaced ? Ending::replaced : Ending::failed;
}

bool JewelleryBatches::takeServersBoard(const Value& result) {
    if (!result["RoleRecord"].isTable()) return false;
    // With the flag down, the next slide seeds the generator again from the role record.
    grid.setRandomSeedFlag(false);
    event.updateData(result);
    event.tell("All_View");
    return true;
}

void JewelleryBatches::showUpgrade(const Value& result, bool wasAccepted) {
    const Value upgrade = result["ScoreUpgrade"];
    const SplitAwards awards = splitAwards(upgrade["AwardList"], result);
    // An accepted upgrade sets both scores to the server's. While they are equal, say 500 and 500,
    // getbBreakFlag sees no threshold passed.
    if (!wasAccepted) itemMod().saveAwardList(awards.items);
    else if (const Value score = upgrade["CurScore"])
        event.getLocalData().merge({{"oldScore", score}, {"curScore", score}});

    boxes.createBreakScoreGroup(breakScoreGroup(upgrade, awards));
    if (applyIntimacy(awards.intimacy, event.getConcubineId())) event.tell("intimate_View", awards.intimacy);
    if (!wasAccepted) return;

    itemMod().saveAwardList(upgrade["AwardList"]);
    event.tell("All_View", true);
    event.tell("Loading_View");
}

void JewelleryBatches::showGameOver(const Value& result) {
    event.setOverData(result["OverData"]);
    boxes.noCompose();
}
