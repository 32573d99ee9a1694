// The events that several servers share.
#include "modules/activities/crossBanquet/CrossBanquetMod.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/activities/reusable/CrossReusableMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/expeditions/crossContend/CrossContendMod.h"
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeMod.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/fishGames/FishGamesMod.h"
#include "modules/games/football/FootballMod.h"
#include "modules/games/lottery/LotteryMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/store/groupShopPack/GroupPurchaseMod.h"
#include "modules/store/shopActivity/ShopActivityMod.h"
#include "value/lists.h"

using syncReply::tell;

namespace {
// Each block is looked up and tested on its own, so one that the reply lacks leaves its module as
// it was. The shop module gets its block before the three events go out, so a listener that asks
// the module finds the new shop.
void takeShopAndRanks(const Value& reply) {
    if (const Value shop = reply["CrossFestivalShopActivity"]) {
        shopActivityMod().setCrossFestivalShopActivity(shop);
        tell({"ui_update_shop_activity_notice", "ui_update_shop_activity_btn_point",
                 "ui_update_shop_activity_btn_visible"},
            shop);
    }
    if (const Value ranks = reply["ShowCrossActivity"]) crossRankMod().syncCrossRankActivity(ranks);
    if (const Value siege = reply["CrossSiegeActivityData"]) crossSiegeMod().syncCrossSiegeData(siege);
    // loveMod gets the surrounding CrossCouple block only later, in takeExpeditions, so at this
    // point the record reaches listeners through the payload alone.
    if (const Value couple = reply["CrossCouple"]["CoupleRecord"]) tell({"update_couple_record"}, couple);
    if (const Value ruins = reply["CrossRuinsData"]) crossAncientSealMod().setCrossRuinsData(ruins);
    if (const Value lottery = reply["CrossLotteryActivity"]) {
        lotteryMod().updateActivityData(tableOr(lottery["ActivityData"]));
        // These two events carry the whole reply, not just the lottery block, so a listener has to
        // look up CrossLotteryActivity itself.
        tell({"ui_update_lottery_visible", "ui_update_lottery_btn_visible"}, reply);
        lotteryMod().setCrossLotteryCoreAward(lottery["CrossLotteryCoreAward"]);
    }
    // One block feeds two modules: crossChessMod is synced and its team reset before the event,
    // and the chat gets the same block afterwards.
    if (const Value climb = reply["CrossChessActivity"]) {
        crossChessMod().syncCrossChessData(climb);
        crossChessMod().resetTeam(climb);
        tell({"cross_chess_update_tb_data"});
        chatCrossMod().setCrossChessData(climb);
    }
}

// Gets the block itself, not the reply. The three flags are independent: a block that brings only
// TeamRed tells football_update_tb_data and update_foot_ball_champ_redPoint, and the setters for
// AllTeamRank and DailyRed are not called.
void takeSoccer(const Value& block) {
    if (!block) return;
    FootballMod& football = footballMod();
    football.syncCrossSoccerActivity(block);
    tell({"football_update_tb_data"}, block);
    if (const Value flag = block["AllTeamRank"]) {
        football.setFootBallAllTeamRed(flag);
        tell({"update_foot_ball_support_redPoint"}, flag);
    }
    if (const Value flag = block["DailyRed"]) {
        football.setFootBallDailyRed(flag);
        tell({"update_foot_ball_daily_redPoint"}, flag);
    }
    if (const Value flag = block["TeamRed"]) {
        football.setFootBallChampTeamRed(flag);
        tell({"update_foot_ball_champ_redPoint"}, flag);
    }
}

// A block without an id tells that the event is gone.
void takeContests(const Value& reply) {
    if (const Value boss = reply["CrossReusableActivity"]) {
        // At this point only the payload carries the new block; the module gets it one line later.
        tell({"cross_ui_update_punish_corrupt_btn_point", "cross_ui_update_punish_corrupt_btn_visible"}, reply);
        crossReusableMod().setReusableActivity(boss);
    }
    if (const Value naadam = reply["CrossNaadamActivity"]) {
        if (naadam["ActivityId"]) {
            naadamMod().updateCrossNaadamActivity(
                naadam);    // first: the next festival empties what is known of bosses
            // Boss data is looked at only when the block has an id; without one, BossInfo is
            // ignored even if it came.
            if (naadam["BossInfo"]) naadamBossMod().updateBigBossInfo(naadam["BossInfo"]);
        } else {
            naadamMod().syncCrossNaadamData(naadam);
        }
        // Told on both paths, so that listeners also hear when the event has gone.
        tell({"cross_naadam_update_tb_data"});
    }
    if (const Value contest = reply["CrossContendActivity"]) {
        if (contest["ActivityId"]) crossContendMod().updateCrossContendActivity(contest);
        else crossContendMod().syncCrossContendData(contest);
        tell({"cross_contend_update_tb_data"});
    }
    // Runs for every reply, even if none of the three blocks above came. The chat module therefore
    // gets the whole reply and its ActionId, and has to pick out what concerns it.
    chatCrossMod().updateCrossActivityData(reply, reply["ActionId"]);
}

// Here a missing block has a meaning of its own, so it is not simply skipped: the push group is
// joined, while limits, red point, server list and country stay as they were.
void takeAllies(const Value& block) {
    AlliesMod& allies = alliesMod();
    if (!block) return allies.joinPushGroup();    // the campaign may have ended meanwhile
    allies.setAlliesLimitCfg(block);
    allies.setAlliesRedPointStatus("EnterRed", block["RedPoint"]);
    tell({"world_map_set_allies_red_point", "world_map_allies_click_status"});
    allies.setServerListWithChat(block["ServerList"]);
    // Keeps the role data from login in step with the block. Nothing is stored back afterwards, so
    // this counts on the value sharing its table with dataMod. A block with AlliesId but no
    // CampaignStartTime changes the first entry and keeps the stored second one.
    const Value atLogin = dataMod().getRoleData("CrossAlliesData");
    for (const char* name : {"AlliesId", "CampaignStartTime"})
        if (atLogin && block[name]) atLogin.set(name, block[name]);
    allies.setCountry(block["CountryId"]);
}

void takeRehearsal(const Value& reply) {
    if (const Value rehearsal = reply["CrossRehearseActivity"]) {
        ministerRehearseMod().syncCrossRehearseData(rehearsal);
        tell({"crossRehearse_update_tb_data"}, rehearsal);
    }
}

void takeSaints(const Value& reply) {
    if (const Value saint = reply["CrossSaintAscendActivity"]) {
        // The block goes in before the button status, which is passed on as it came, even if
        // IsOpenSaint is missing.
        annalsAscendMod().updateCrossSaintAscendActivity(saint);
        annalsAscendMod().setCrossSaintBtnStatus(saint["IsOpenSaint"]);
    }
}

void takeJewellery(const Value& reply) {
    if (const Value jewelry = reply["CrossQueenActivity"]) {
        crossQueenJewelryMod().syncQueenData(jewelry);
        tell({"crossQueenJewelry_update_tb_data"}, jewelry);
    }
}

void takeFeast(const Value& reply) {
    if (const Value feast = reply["CrossBanquetActivity"]) {
        crossManHanFeastMod().syncManHanData(feast);
        tell({"cross_man_han_update_tb_data"}, feast);
    }
}

void takeIsland(const Value& reply) {
    if (const Value island = reply["CrossIslandActivity"]) {
        islandMod().syncIslandData(island);
        tell({"cross_island_update_tb_data"});
    }
}

void takeSeasonRecord(const Value& reply) {
    // Asks for content, not just presence: an empty block neither reaches seasonMod nor refreshes
    // the button. takeIsland, in contrast, passes on whatever block is there.
    if (const Value season = reply["CrossSeasonActivity"]; season.size() > 0) {
        seasonMod().setSeasonLoginData(season);
        tell({"ui_update_season_btn"});
    }
}

void takeGroupPurchase(const Value& reply) {
    if (const Value packs = reply["CrossGroupPurchaseActivity"]) {
        // An empty block still goes to the module and refreshes the button, so the module can
        // learn that there are no packs. Only the red dot needs content, as it is read from inside
        // the block.
        groupPurchaseMod().updateGroupShopActivityCfg(packs);
        tell({"ui_update_new_group_purchase_btn_show"});
        if (packs.size() > 0) {
            groupPurchaseMod().setGroupShopRed(packs["RedDot"]);
            tell({"ui_update_new_group_purchase_btn_point"});
        }
    }
}

void takeMatchThree(const Value& reply) {
    // As with the season record, an empty block changes nothing here.
    if (const Value puzzle = reply["CrossClearanceActivity"]; puzzle.size() > 0) {
        crossMatchThreeMod().setActivityData(puzzle);
        tell({"update_cross_match_three_set_btn"});
    }
}

void takeMonopoly(const Value& reply) {
    if (const Value monopoly = reply["CrossMonopoly"]) {
        crossMonopolyMod().syncCrossMonopolyData(monopoly);
        tell({"crossMonopoly_update_tb_data"}, monopoly);
    }
}

void takeConquest(const Value& reply) {
    if (const Value siege = reply["CrossSiegelordActivity"]) {
        // The module is synced even with an empty block; the box list and its event wait for one
        // with content, so an empty block does not replace the list with a missing value.
        crossSiegeLordMod().syncSiegeLordData(siege);
        if (siege.size() > 0) {
            crossSiegeLordMod().getRedBoxList(siege["RedBoxList"]);
            tell({"update_siege_lord_share_box_num"});
        }
    }
}

void takeSeasonBanquet(const Value& reply) {
    if (const Value banquet = reply["CrossSeasonPageant"]; banquet.size() > 0) {
        // Despite their names, these three calls hand the new values in, and their results are not
        // used. They are reached only with a filled block.
        crossBanquetMod().getBanquetInviteCount(banquet["InviteCount"]);
        crossBanquetMod().getIsBanquetEnter(banquet["HasGoing"]);
        crossBanquetMod().getRedStatus(banquet["StageAwardRed"]);
    }
}

void takeExpeditions(const Value& reply) {
    if (const Value celadon = reply["CrossCeladonActivity"]) {
        crossCeladonMod().syncCrossCeladonData(celadon);
        tell({"cross_celadon_update_tb_data"}, reply);
    }
    // No size is asked for here, so the sync and the red point event also follow a block that is
    // present but empty.
    if (const Value tournament = reply["CrossFightActivity"]) {
        crossFightMod().syncCrossFightData(tournament, true);
        tell({"world_map_set_cross_fight_red_point"});
    }
    if (const Value tower = reply["CrossTowerActivity"]) {
        crossTowerMod().syncCrossTowerData(tower);
        tell({"update_cross_tower_set_btn"});
    }
    if (const Value fishing = reply["CrossFishActivity"]) fishGamesMod().syncFishGamesData(fishing);
    // Takes the whole couple block, of which takeShopAndRanks has announced only the CoupleRecord.
    if (const Value couple = reply["CrossCouple"]) loveMod().updateTbCrossCouple(couple);
    if (const Value patrol = reply["CrossPatrolActivity"]) {
        crossPatrolMod().syncPatrolData(patrol);
        if (patrol.size() > 0) {
            // Only the RedDict entry goes to setRoleData; the whole block has already gone to
            // syncPatrolData. Both events depend on these red marks, so they are left out when the
            // block is empty.
            crossPatrolMod().setRoleData(picked(patrol, {"RedDict"}));
            tell({"update_cross_patrol_cultivate_red_point", "update_cross_patrol_btn_red_point"});
        }
    }
}
}

// Every step runs for each reply and finds its own blocks. A reply with nothing but
// CrossIslandActivity reaches islandMod, and besides it only the calls that are made regardless:
// the chat's updateCrossActivityData, syncRedDotFlag, and joinPushGroup, because CrossAlliesData
// is missing. A new step should likewise cope with a reply that has nothing for it.
void syncReply::takeCrossServer(const Value& reply) {
    takeShopAndRanks(reply);
    takeSoccer(reply["CrossSoccerActivity"]);
    takeContests(reply);
    redDotMod().syncRedDotFlag(reply);
    takeRehearsal(reply);
    takeSaints(reply);
    takeAllies(reply["CrossAlliesData"]);
    takeJewellery(reply);
    takeFeast(reply);
    takeIsland(reply);
    takeSeasonRecord(reply);
    takeGroupPurchase(reply);
    takeMatchThree(reply);
    takeMonopoly(reply);
    takeConquest(reply);
    takeSeasonBanquet(reply);
    takeExpeditions(reply);
}
