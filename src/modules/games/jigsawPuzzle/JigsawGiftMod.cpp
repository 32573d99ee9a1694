/*
 * Carries the asking for, giving and collecting of jigsaw pieces. Limits, pieces and pictures
 * belong to the jigsaw module, which is handed the replies that change them before the callback
 * runs; the lists of asks, their dots and the asks already seen are kept in `login`. Giving starts
 * with reqEntranceGive, which loads the asks, sorts them by type and rebuilds the dots, on which
 * the other giving methods rely.
 */
#include "modules/games/jigsawPuzzle/JigsawGiftMod.h"

#include "modules/timed/StageWindow.h"

namespace {
JigsawPuzzleMod& jigsaw() { return jigsawPuzzleMod(); }

// The limit and the used count have the same field name in both records: a limit of 10 with 3 used
// leaves 7.
std::int64_t leftOf(Key count) {
    return jigsaw().getActivityCfg()[count].integer() - jigsaw().getEnterPuzzleRole()[count].integer();
}

Value chosenPiece() {
    const std::int64_t chosen = jigsaw().getFragmentID();
    // The chosen piece counts from 1, the server's from 0: piece 5 is sent as 4. With none chosen
    // both ids are 0.
    return {{"PuzzleId", chosen > 0 ? jigsaw().getPuzzleID() : 0}, {"FragmentId", chosen > 0 ? chosen - 1 : 0}};
}

std::string keyOf(const Value& seekType, const Value& changeId) {
    // The type keeps equal change ids apart, as in 1_7 and 2_7.
    return seekType.text("1") + "_" + changeId.text("1");
}
}

std::int64_t JigsawGiftMod::getSurplusTotalAskedCount() { return leftOf("TotalAskedCount"); }
std::int64_t JigsawGiftMod::getGiveResidueNum() { return leftOf("TotalSendCount"); }

bool JigsawGiftMod::isCanAskFor() {
    constexpr int lastMinutes = 1800;
    const std::int64_t left = secondsUntil(jigsaw().getActivityCfg()["EndTime"]).value_or(0);
    // With 1801 seconds left asking is allowed, with 1800 it is refused. An end that is unknown or
    // past counts as 0 and does not block here.
    if (left <= 0 || left > lastMinutes) return true;
    toast("JIGSAWPUZZLE", "JPU_UNABLE_ASK_FOR_TIPS");
    return false;
}

JigsawGiftMod::AskState JigsawGiftMod::getIsAskForFragment() {
    const Value piece = chosenPiece();
    // Checked before the count, so a piece already asked for reports hasAsked even when no asks
    // are left.
    if (jigsaw().getEnterPuzzleRole()["SingleAskedRecord"][piece["PuzzleId"]][piece["FragmentId"]] == 1)
        return hasAsked;
    return getSurplusTotalAskedCount() == 0 ? noAsksLeft : mayAsk;
}

std::pair<std::string, Value> JigsawGiftMod::getSeekHelpAllianceInfo() const {
    const Value id = login->helpers["AllianceId"];
    return {login->helpers["AllianceName"].text(), id ? id : ""};
}

void JigsawGiftMod::reqEntranceSeekHelp(Callback<> done) {
    send(20707, {{"ActivityId", jigsaw().getActivityID()}}, [=, this](const Value& reply) {
        login->helpers = reply;
        done();
    });
}

void JigsawGiftMod::reqSeekHelp(int seekType, const Value& senderRid, const Value& allianceId, Callback<> done) {
    const Value fields = chosenPiece();
    fields.merge({{"ActivityId", jigsaw().getActivityID()}, {"SeekType", seekType}, {"SenderRid", senderRid},
        {"AllianceId", allianceId}});
    send(20708, fields, [done](const Value& reply) {
        jigsaw().takeRole(reply);
        done();
    });
}

void JigsawGiftMod::writeHelpGetAwardData(const Value& message) {
    if (const Value record = message["data"]) jigsaw().getEntranceDate().make("FragmentSendRecord").push(record);
}

void JigsawGiftMod::reqHelpGetFragment(const Value& changeId, Callback<> done) {
    send(20711, {{"ActivityId", jigsaw().getActivityID()}, {"ChangeId", changeId}}, [=](const Value& reply) {
        jigsaw().takePicture(reply);
        jigsaw().takeUniversalPieces(reply);
        // The collected gift leaves the list before the callback, which can then redraw from it.
        tableOr(jigsaw().getEntranceDate("FragmentSendRecord")).removeIf([&](const Value& gift) {
            return isSameId(gift["ChangeId"], changeId);
        });
        done();
    });
}

JigsawGiftMod::GiveState JigsawGiftMod::getGiveBackState(const Value& puzzleId, const Value& fragmentId) {
    // Holding no such piece is reported ahead of having no gifts left.
    if (jigsaw().getFragmentNumber(puzzleId, fragmentId) <= 0) return holdsNone;
    return getGiveResidueNum() == 0 ? noGiftsLeft : mayGive;
}

void JigsawGiftMod::setGiveDataClassify() {
    // Alliance asks arrive in a list of their own; those of friends and other players share one
    // and are told apart by `SeekType`.
    login->asksByType = {{ofAlliance, tableOr(login->asks["AllianceAskRecordList"])}};
    for (const int type : {ofFriend, ofPlayer})
        login->asksByType.set(type, filtered(login->asks["PersonAskRecordList"], {{"SeekType", type}}));
}

Value JigsawGiftMod::getGiveEntranceTypeData(int tab) const {
    // The first two tabs run against the order of SeekType: tab 1 reads type 2, tab 2 reads type
    // 1, and tab 3 is type 3 itself.
    return tableOr(login->asksByType[tab == 1 ? ofFriend : tab == 2 ? ofAlliance : tab]);
}

void JigsawGiftMod::forgetAsks() {
    // `asks` itself stays, so setGiveDataClassify can build the lists again.
    login->asksByType = Value::table();
    login->redTypes.clear();
}

void JigsawGiftMod::reqEntranceGive(Reply done) {
    send(20709, {{"ActivityId", jigsaw().getActivityID()}}, [=, this](const Value& reply) {
        login->asks.merge(reply);
        setGiveDataClassify();
        // setGiveDataRedType only lights dots, so the old ones must go first. isColseGiveRed comes
        // last, to put out the tab's dot when no type was lit.
        login->redTypes.clear();
        setGiveDataRedType(reply);
        isColseGiveRed();
        done(reply);
    });
}

void JigsawGiftMod::reqGive(const Value& changeId, Callback<> done) {
    // The lists of asks are not changed here; reqEntranceGive loads them anew.
    send(20710, {{"ActivityId", jigsaw().getActivityID()}, {"ChangeId", changeId}}, [done](const Value& reply) {
        jigsaw().takePicture(reply);
        jigsaw().takeUniversalPieces(reply);
        jigsaw().tellPicturesChanged();
        done();
    });
}

void JigsawGiftMod::setGiveDataRedType(const Value& asks) {
    const auto light = [this](const Value& ask, int seekType) {
        // The ask's own `SeekType` forms the key, so saveVisitChangeId must be given the same
        // value for the ask to count as seen.
        if (ask["IsSend"] != 0 || getIsLookChangeId(ask["SeekType"], ask["ChangeId"])) return;
        setGiveGradeRed(seekType, true);
        jigsaw().reds().give = true;
    };
    for (const Value& ask : asks["AllianceAskRecordList"].items()) light(ask, ofAlliance);
    for (const int type : {ofFriend, ofPlayer})
        for (const Value& ask : filtered(asks["PersonAskRecordList"], {{"SeekType", type}}).items()) light(ask, type);
}

// Changes one type's dot only. The tab's dot follows once isColseGiveRed is called, as
// cutGiveLabel does.
void JigsawGiftMod::setGiveGradeRed(int seekType, bool isRed) {
    if (isRed) login->redTypes.insert(seekType);
    else login->redTypes.erase(seekType);
}

void JigsawGiftMod::cutGiveLabel(int seekType) {
    setGiveGradeRed(seekType, false);
    isColseGiveRed();
}

void JigsawGiftMod::saveVisitChangeId(const Value& seekType, const Value& changeId) {
    // This puts out no dot by itself; it keeps the ask from lighting one at the next load.
    login->seen.insert(keyOf(seekType, changeId));
}

bool JigsawGiftMod::getIsLookChangeId(const Value& seekType, const Value& changeId) const {
    return login->seen.contains(keyOf(seekType, changeId));
}
