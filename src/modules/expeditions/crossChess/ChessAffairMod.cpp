/*
 * Sends the requests made on a floor of the climb and keeps the visit's affair record,
 * {AffairType, AffairContent}, in step with the replies. Opening a box or doubting a fake writes
 * to that record before the screen's `done` runs, so the screen finds the new state there. The
 * static helpers read the record and the role to tell whether an affair is finished and what a
 * target dialog shows. The type is read from the record in one place and from the content in
 * another, so the two have to agree.
 */
#include "modules/expeditions/crossChess/ChessAffairMod.h"

#include "engine/display/Image.h"
#include "enum/ACTIVITY_TYPE.h"
#include "enum/CROSS_CHESS_AFFAIR.h"
#include "enum/CROSS_CHESS_BUFF.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "modules/timed/lateReplies.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/random.h"
#include "ui/RoleUi.h"

#include <algorithm>

using namespace crossChess;
using namespace CROSS_CHESS_AFFAIR;

namespace {
const AwardFields ofAffairBoxes{{{16557}, {"PropInfo.AwardList"}}};

using Info = ChessAffairMod::MarkDialogInfo;

// Fetched at each use and not kept, since getCrossChessSceneData puts a new table in its place.
Value affair() { return crossChessMod().visit().affair; }

Info withAwardsOf(const Value& row) {
    Info info;
    info.scoreNum = row["KillScore"];
    info.killAwardList = ChessAffairMod::formatAwardList(row["MarkAwardList"]);
    info.teamAwardList = ChessAffairMod::formatAwardList(row["TeamAwardList"]);
    info.markAwardChess = row["MarkAwardChess"];
    info.teamAwardChess = row["TeamAwardChess"];
    return info;
}

Info npcInfo(const Value& content) {
    const Value row = getCrossChessNpcCfg(content["NpcId"]);
    const auto picture = [image = row["Image"].text()](const std::string& kind) {
        return std::make_shared<Image>("assets/unpack/cross_chess/cross_chess_npc_" + kind + image + ".png");
    };
    Info info = withAwardsOf(row);
    info.targetName = row["Name"].text();
    info.hp = content["NpcBlood"];
    info.maxHp = content["NpcMaxBlood"];
    info.manualNum = row["Manual"];
    info.createIcon = [picture] { return picture("head_"); };
    info.createListIcon = [picture] {
        const auto image = picture("list_head_");
        image->setAnchor(0, 0);
        return image;
    };
    return info;
}

Info playerInfo(const Value& content) {
    // The awards and the score of a player target come from this one row of the NPC table, whoever
    // the player is; the rest is read from the content.
    constexpr int rowOfPlayers = 11;
    Info info = withAwardsOf(getCrossChessNpcCfg(rowOfPlayers));
    info.targetName = CrossChessMod::getStrPlayerName(content["EnemyNickName"], content["EnemySrvId"]);
    info.hp = content["EnemyBlood"];
    info.maxHp = content["EnemyMaxBlood"];
    info.manualNum = content["EnemyTotalManual"];
    info.createIcon = [content] {
        return roleUi().roleHead({.smallHeadId = firstOf({content["EnemySmallHeadId"], 1}),
            .headFrameId = content["EnemyHeadFrameId"],
            .lv = firstOf({content["EnemyRoleLv"], 1})});
    };
    info.createListIcon = [content] { return roleUi().creatDefensiveRoleImg(content["EnemyHeadId"]); };
    return info;
}
}

void ChessAffairMod::crossChessSearch(Reply done) {
    if (checkeAskActivityOpenAction()) sendAndApply(16552, onFloor(), telling("cross_chess_search", done));
}

void ChessAffairMod::chessOpenAffairBox(Reply done) {
    // If this check fails, nothing is sent and `done` is not called.
    if (!checkeAskActivityOpenAction()) return;
    send(16557, onFloor(), [this, done](const Value& reply) {
        const Value found = reply["PropInfo"];
        // Just the content is taken over, so the record keeps the `AffairType` it had.
        tableOr(affair()).merge(picked(reply, {"AffairContent"}));
        if (found["IsBuff"] == 1) useCrossChessBuff(CROSS_CHESS_BUFF::ITEM);
        save(found["AwardList"]);
        updateRole(picked(found, {"TotalScore"}));
        telling("cross_chess_open_affair_box", done)(reply);
    });
}

void ChessAffairMod::chessDoubtsFakeAffair(Reply done) {
    if (!checkeAskActivityOpenAction()) return;
    send(16558, onFloor(), [done](const Value& reply) {
        // The type is lifted out of the content because checkAffairDone reads it from the record.
        // A reply without content leaves the record as it was.
        if (const Value content = reply["AffairContent"])
            tableOr(affair()).merge({{"AffairType", content["AffairType"]}, {"AffairContent", content}});
        telling("cross_chess_doubts_fake", done)(reply);
    });
}

void ChessAffairMod::crossChessUpstairs(const Value& upgradeType, Reply done) {
    sendAndApply(16564, {{"UpgradeType", upgradeType}}, telling("cross_chess_upstairs", done));
}

Value ChessAffairMod::getCrossChessAffairInfo() {
    const Value record = affair(), content = record["AffairContent"];
    // Both levels are changed, as checkAffairDone reads the type from the record and
    // affairInfoToMarkDialogInfo from the content.
    if (record["AffairType"] == PLAYER && !content["EnemyRid"])
        for (const Value& holder : {record, tableOr(content)}) holder.set("AffairType", NPC);
    return record;
}

bool ChessAffairMod::checkAffairDone() {
    const Value kind = affair()["AffairType"], content = affair()["AffairContent"], mark = role()["MarkAffairId"];
    // Without an affair there is nothing to finish, and one that the player has marked counts as
    // done too. An empty mark means none and is not compared.
    if (!content["AffairId"] || (mark != "" && isSameId(mark, content["AffairId"]))) return true;
    // A fight counts as done once blood was lost, not at the target's death: 1 lost of 500 is
    // enough.
    if (kind == NPC || kind == PLAYER) return content["LostBlood"].number() > 0;
    return (kind == box && content["PropStatus"] == 1) || (kind == FAKE && content["RandomStatus"] == 1);
}

std::optional<Info> ChessAffairMod::affairInfoToMarkDialogInfo(const Value& content) {
    if (content["AffairType"] == PLAYER && !content["EnemyRid"]) content.set("AffairType", NPC);
    const Value kind = content["AffairType"];
    if (kind == NPC || kind == FAKE) return npcInfo(content);
    if (kind == PLAYER) return playerInfo(content);
    return std::nullopt;
}

Value ChessAffairMod::formatAwardList(const Value& lists) {
    return seasonMod().returnScoreAwardList(flattened(lists), ACTIVITY_TYPE::CROSS_CHESS, false);
}

void ChessAffairMod::useCrossChessBuff(int kind) {
    const Value buffs = role()["Buff"];
    // Counts down locally and stops at 0: 3 becomes 2, and 0 stays 0. A kind without an entry is
    // not added.
    if (const Value uses = buffs[kind]) buffs.set(kind, std::max<std::int64_t>(uses.integer() - 1, 0));
}

std::vector<int> ChessAffairMod::getListRandom(int count, int pick) {
    std::vector<int> drawn = getRandomNum(count);
    // The clamp lets the resize shorten the list but not lengthen it, which would append zeros: of
    // 3 drawn, a pick of 5 gives 3 and one of -1 gives none.
    drawn.resize(std::size_t(std::clamp(pick, 0, int(drawn.size()))));
    return drawn;
}
