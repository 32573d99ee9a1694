/*
 * Checks the boss fight and the secret scene after it: stages, the turn of bosses, gains, the race
 * between alliances, and chests. The fixture's boss fight is over by the noon login and its secret
 * is running, so enterSecret needs no change of time. The holder module counts seconds on top of
 * what replies bring, so a rank list or KillInfo that arrives in between changes what the next
 * second does.
 */
#include "Festival.h"
#include "enum/NAADAM_ACTIVITY.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/expeditions/naadam/NaadamChestMod.h"
#include "modules/expeditions/naadam/NaadamHolderMod.h"
#include "modules/expeditions/naadam/NaadamSecretMod.h"
#include "ui/Finger.h"

using namespace NAADAM_ACTIVITY;

namespace {
class NaadamBossTest : public Festival {
protected:
    NaadamBossTest() {
        setTable("TcCrossNaadamBoss", R"([{"BossId": 1, "Name": "Wolf", "RolePrestige": 20, "SecretOwnerTime": 600}])");
        give(R"({"BigBossInfo": {"BossGuid": "wolf", "BossId": 1, "BossMaxBlood": 90, "BossBlood": 50,
            "BossCreateTime": "2026-05-01 11:00:00", "BossEndTime": "2026-05-01 11:30:00",
            "SecretCreateTime": "2026-05-01 11:32:00", "SecretEndTime": "2026-05-01 13:00:00"}})");
    }

    void enterSecret(const char* reply) {
        naadamSecretMod().getSecretSceneData({});
        agree(17332, reply);
    }
    static NaadamHolderMod& holder() { return naadamHolderMod(); }
    // Value lists count from 1, so this is the first row, and its fourth field is the alliance id.
    static Value topRow() { return holder().getSecretRankInfo()["RankList"][1]; }
};
}

TEST_F(NaadamBossTest, ASharedSecondBelongsToTheEarlierBossStageAndTheLaterSecretStage) {
    struct Case {
        const char* now;
        int blood;
        NaadamMod::Stage boss, secret;
    };
    // BossEndTime 11:30:00 still counts as fighting and 11:31:00 as clearing. Preparation follows
    // from 11:31:01, but only if the boss has no blood left: with 5 left there is no stage. The
    // secret does the opposite, so its end at 13:00:00 is already clearing.
    for (const auto& [now, blood, boss, secret] : {Case{"2026-05-01 11:30:00", 0, NAADAM_BOSS_STAGE::BOSS_FIGHTING, {}},
             Case{"2026-05-01 11:31:00", 0, NAADAM_BOSS_STAGE::TB_CLEAR, {}},
             Case{"2026-05-01 11:31:01", 0, NAADAM_BOSS_STAGE::SECRET_PREPARTION, {}},
             Case{"2026-05-01 11:31:01", 5, {}, {}}, Case{"2026-05-01 13:00:00", 0, {}, NAADAM_SECRET_STAGE::TB_CLEAR},
             Case{"2026-05-01 13:02:00", 0, {}, NAADAM_SECRET_STAGE::SECRET_RESULT}}) {
        setNow(now);
        naadamBossMod().updateBossInfo({{"BossBlood", blood}});
        EXPECT_EQ(naadamBossMod().getBossCurrentStage(), boss) << now;
        EXPECT_EQ(naadamSecretMod().getSecretCurrentStage(), secret) << now;
    }
}

TEST_F(NaadamBossTest, TheNextBossIsUnhurt) {
    give(R"({"BossInfo": {"BossBlood": 0, "KillNickName": "Hao", "BossBattleNum": 4}})");
    naadamBossMod().updateBigBossInfo({{"BossGuid", "wolf"}});
    EXPECT_EQ(naadamBossMod().getBossInfo()["BossBlood"], 0);
    // The same guid kept the blood at 0. A new guid refills it from the stored BossMaxBlood of 90
    // and drops the killer's name and the battle count.
    naadamBossMod().updateBigBossInfo({{"BossGuid", "eagle"}});
    EXPECT_TRUE(same(
        picked(naadamBossMod().getBossInfo(), {"BossBlood", "KillNickName", "BossBattleNum"}), R"({"BossBlood": 90})"));
}

TEST_F(NaadamBossTest, BossesComeInTurn) {
    struct Case {
        int summoned, prestige, now, next, progress, showType;
    };
    // Progress is CrossPrestige less BasePrestige for each boss summoned: 350 - 2 * 100 = 150.
    // Bosses turn in threes, so after 3 the next is 1, and after 4 the current one is 1 again. The
    // three does not come from the table, which has one row here.
    for (const Case& c :
        {Case{0, 120, 0, 1, 120, 1}, Case{2, 350, 2, 3, 150, 2}, Case{3, 350, 3, 1, 50, 1}, Case{4, 400, 1, 2, 0, 1}}) {
        naadamBossMod().updatePrestigeInfo(
            {{"BossNum", c.summoned}, {"CrossPrestige", c.prestige}, {"BasePrestige", 100}});
        const Value info = naadamBossMod().getNextBossInfo();
        EXPECT_TRUE(info["NowBossId"] == c.now && info["NextBossId"] == c.next && info["CrossPrestige"] == c.progress &&
                    info["ShowType"] == c.showType)
            << info.json();
    }
}

TEST_F(NaadamBossTest, AKillsHadaTakesThePlaceOfAnAttacks) {
    setTable("TcCrossNaadamConsumeParam", R"([{"ConsumeType": 1, "RangeList": [1, 3], "NeedValue": 1},
        {"ConsumeType": 1, "RangeList": [3, 9], "NeedValue": 2}])");
    // The total of 10 in RoleRecord is set first and the gain added to it: 10 + 5 = 15, or 10 + 20
    // = 30 with a kill. An AddKillHada of 0 still displaces the 5, so its presence decides, not
    // its size.
    for (const auto& [gains, hada] : {std::pair{R"({"AddHada": 5})", 15}, {R"({"AddHada": 5, "AddKillHada": 20})", 30},
             {R"({"AddHada": 5, "AddKillHada": 0})", 10}}) {
        naadamBossMod().fightBoss({});
        const Value sent = answer(17331, {{"Stat", 0}, {"BattleInfo", {{"BossBlood", 1}}}, {"BossBattleNum", 3},
                                             {"RoleRecord", {{"HadaValue", 10}}}, {"AwardInfo", Value::parse(gains)}});
        EXPECT_TRUE(sent["BossGuid"] == "wolf" && own()["HadaValue"] == hada) << gains;
    }
    EXPECT_TRUE(naadamBossMod().checkShowAttackingBossPopup());
    // Both ranges contain 3, and the second one wins with its value of 2; 10 lies outside them and
    // gives nothing.
    EXPECT_EQ(NaadamBossMod::getNeedVitOnAttackBoss(3, 1), 2);
    EXPECT_FALSE(NaadamBossMod::getNeedVitOnAttackBoss(10, 1));
}

TEST_F(NaadamBossTest, LateRepliesAreStoredButOpenNothing) {
    give(R"({"RoleRecord": {"PrestigeValue": 20}})");
    naadamBossMod().enterBossScene();
    agree(17330, R"({"BossInfo": {"BossGuid": "eagle"}, "BossBattleNum": 2, "IsAward": 1})");
    // No call stands between the two answers, so entering the scene, or the reply to it, asks for
    // 17335 by itself.
    agree(17335, R"({"BossAwardList": [{"BossEndType": 1, "Hada": 4, "AwardList": [[3, 1, 2]]}],
        "SecretAwardList": [{"AwardList": [[3, 1, 1]]}]})");
    EXPECT_TRUE(same(naadamBossMod().getBossInfo(), R"({"BossGuid": "eagle", "BossBattleNum": 2})"));
    EXPECT_TRUE(held(1) == 3 && own()["HadaValue"] == 4);
    EXPECT_EQ(shownTexts(), Texts{});
}

TEST_F(NaadamBossTest, TheHoldersAllianceTakesTheTopOnlyWithMoreSeconds) {
    enterSecret(R"({"RankInfo": {"RankList": [["A", 500, 1, "a"]], "Times": 498}, "AllianceInfo": {"AllianceId": "b"},
        "KillInfo": {"AllianceId": "b", "AllianceName": "B", "ServerId": 2, "AllianceTimes": 498, "Times": 599}})");
    // b starts at 498 against 500: the first second makes 499, the second a tie that leaves a on
    // top, and the third 501 and the lead.
    for (const auto& [top, seconds] : {std::pair{"a", 500}, {"a", 500}, {"b", 501}, {"b", 502}}) {
        holder().addSecretHolderSecTime();
        EXPECT_TRUE(topRow()[4] == top && holder().getTopHolderTime() == seconds) << topRow().json();
    }
    // The row keeps the 498 that came with KillInfo, so running seconds must be read from
    // getTopHolderTime. The holder's own time stops at 600, although 599 plus four seconds is
    // more.
    EXPECT_TRUE(same(topRow(), R"(["B", 498, 2, "b"])"));
    EXPECT_TRUE(holder().getSecretHolderTime() == 600 && holder().checkOwnAllianceTop());

    give(R"({"KillInfo": {"RoleGuid": 9, "AllianceId": "c", "AllianceTimes": 0, "Times": 0, "MinisterTimes": 0}})");
    holder().addSecretHolderSecTime();
    EXPECT_EQ(holder().getOwnAllianceHolderTime(), 502) << "what was counted stays when the hold passes on";
}

TEST_F(NaadamBossTest, TheEndOfTheFightIsAskedForOnceUnlessTheRequestIsLost) {
    const char* almost = R"({"RankInfo": {"RankList": [["A", 599, 1, "a"]]}, "KillInfo": {"AllianceId": "a"}})";
    enterSecret(almost);
    holder().addSecretHolderSecTime();
    holder().addSecretHolderSecTime();
    // The first second brings a to the SecretOwnerTime of 600 and sends the request; the next
    // sends no other. This answer carries no reply, which counts as lost, so the following second
    // asks again.
    EXPECT_EQ(answer(17340)["AllianceId"], "a");
    EXPECT_FALSE(isAsked(17340));
    for (const char* refusal : {R"({"Stat": 1, "Info": "No"})", R"({"Stat": 0, "ActStatus": 2, "Info": "Not yet"})"}) {
        holder().addSecretHolderSecTime();
        answer(17340, Value::parse(refusal));
        holder().addSecretHolderSecTime();
        EXPECT_FALSE(isAsked(17340)) << refusal;
        // After a refusal further seconds ask nothing. Once the leaders drop to 500 and return to
        // 600, the rank update itself asks again.
        give(R"({"SecretRankInfo": {"RankList": [["A", 500, 1, "a"]]}})");
        give(R"({"SecretRankInfo": {"RankList": [["A", 600, 1, "a"]]}})");
    }
    EXPECT_TRUE(isAsked(17340)) << "the leaders had fallen back";

    enterSecret(almost);
    holder().addSecretHolderSecTime();
    agree(17340, R"({"ActStatus": 1, "SecretEndTime": "2026-05-01 12:00:00"})");
    EXPECT_EQ(naadamSecretMod().getSecretCurrentStage(), NAADAM_SECRET_STAGE::TB_CLEAR);
}

TEST_F(NaadamBossTest, AHoldersUpdateMovesOnlyHisOwnAlliancesSeconds) {
    struct Case {
        const char *ownAlliance, *holderId, *update;
        int seconds;
    };
    // Holder 7 is the player, so an update without an alliance still counts for his: 9 with status
    // 1, 0 with status 2. For holder 8 the seconds move only when the update names alliance b, and
    // not even then if its RoleGuid is another than the holder's.
    for (const Case& c : {Case{"b", "7", R"({"AllianceStatus": 1, "AllianceTimes": 9})", 9},
             Case{"b", "8", R"({"AllianceStatus": 1, "AllianceTimes": 9})", 40},
             Case{"b", "7", R"({"AllianceStatus": 2, "AllianceTimes": 9})", 0},
             Case{"b", "8", R"({"AllianceStatus": 2, "Alliance": "b", "AllianceTimes": 9})", 9},
             Case{"b", "8", R"({"AllianceId": "b", "AllianceTimes": 9})", 9},
             Case{"b", "8", R"({"RoleGuid": 5, "AllianceId": "b", "AllianceTimes": 9})", 40},
             Case{"", "8", R"({"AllianceId": "", "AllianceTimes": 9})", 40}}) {
        naadamSecretMod().takeAllianceId(c.ownAlliance);
        holder().startOver({{"RoleGuid", c.holderId}}, {{"Times", 40}});
        holder().updateKillInfo(Value::parse(c.update));
        EXPECT_EQ(holder().getOwnAllianceHolderTime(), c.seconds) << c.update;
    }
    EXPECT_FALSE(holder().checkOwnHolderAlliance() || holder().checkOwnAllianceTop() ||
                 holder().checkHolderAllianceIsKillBossAlliance());
}

TEST_F(NaadamBossTest, AnAttackOnAChangedHolderIsStoredButNoFight) {
    enterSecret(R"({"KillInfo": {"RoleGuid": 8}})");
    Heard heard{"naadam_holder_update", "naadam_holder_hp_update", "naadam_fighting_secret_holder"};
    naadamSecretMod().attackSecretHolder(3, [](Value) { FAIL(); });
    EXPECT_EQ(
        agree(17333, R"({"BattleStatus": 1, "KillInfo": {"RoleGuid": 9, "MinisterBlood": 5}})")["KillRoleGuid"], 8);
    // The attack was sent against holder 8 but the reply names 9. The new holder is announced,
    // while the callback, the health event and the fight are held back and a toast is shown.
    EXPECT_EQ(heard.take(), Texts{"naadam_holder_update"});
    EXPECT_EQ(toasts().size(), 1u);
}

TEST_F(NaadamBossTest, AChestCountsAsOpenedUnlessThePlayerCameTooLate) {
    setTable("TcRedBoxCfg", R"([{"RedBoxId": 1, "RedBoxNum": 2, "ExpireTime": 60}])");
    int chest = 0;
    // RedBoxNum is 2. An award, or a list with the player's own 7 and a place to spare, counts as
    // opened; once 8 and 9 fill both places he is too late.
    for (const auto& [reply, isOpened] : {std::pair{R"({"BoxItemList": [[3, 1, 2]], "RedBoxInfo": [{}]})", true},
             {R"({"BoxItemList": [], "RedBoxInfo": [{"RoleGuid": 7}]})", true},
             {R"({"BoxItemList": [], "RedBoxInfo": [{"RoleGuid": 8}, {"RoleGuid": 9}]})", false}}) {
        // A new RedGuid each round starts an unopened chest, so the last round's ReceiveStatus
        // does not carry over.
        naadamChestMod().updateSecretRed({{"RedGuid", ++chest}, {"RedId", 1}, {"CreateTime", "2026-05-01 11:59:00"}});
        naadamChestMod().openSecretChest({});
        agree(17338, reply);
        EXPECT_EQ(naadamChestMod().getSecretRed()["ReceiveStatus"] == 1, isOpened) << reply;
        EXPECT_EQ(naadamChestMod().checkSecretRedReceived(), isOpened) << reply;
    }
    EXPECT_TRUE(held(1) == 2 && naadamChestMod().checkSecretRedExist());
    // Created at 11:59:00 with an ExpireTime of 60, a chest still exists at 12:00:00 and is gone
    // one second later.
    setNow("2026-05-01 12:00:01");
    EXPECT_FALSE(naadamChestMod().checkSecretRedExist());
}
