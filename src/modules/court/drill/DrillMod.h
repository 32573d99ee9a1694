// The drill ground, where ministers fight those of other players: its state as the server last sent it.
#pragma once
#include "modules/Module.h"
#include "modules/court/drill/DrillBattle.h"
#include "modules/court/drill/DrillRankActivity.h"
#include "modules/court/drill/DrillTables.h"

class DrillMod : public Module, public DrillTables, public DrillBattle, public DrillRankActivity {
public:
    void init(const Value& reply);    // a full one: it replaces everything but a rank that it does not tell
    void clean();
    Value getDrillFightStat() const { return kept->ground["DrillStat"]; }    // DRILL_STATUS
    void setDrillFightStat(int status) { kept->ground.set("DrillStat", status); }
    Value getDrillTrialEdictStatus() const { return kept->ground["DrillTrialEdictStatus"]; }
    Value getDrillRank() const { return kept->ground["DrillRank"]; }

    // The enemy
    Value getEnemyPoint() const { return kept->ground["DefScore"]; }
    Value getEnemyName() const { return kept->ground["DefRoleName"]; }
    Value getEnemyAlliance() const { return kept->ground["DefAllianceName"]; }
    Value getEnemyDrillRank() const { return kept->ground["DefDrillRank"]; }
    Value getEnemyHeadId() const { return kept->ground["DefHeadId"]; }
    Value getEnemyInfo() const;
    void updateEnemyInfo(const Value& record);    // one without an enemy changes nothing

    // The status: morale, free refreshes, and when each NPC was caught last
    void updateDrillStatus(const Value& record);
    void setDrillStatusValue(Key field, const Value& value);
    Value getDrillStatusInfo() const { return kept->status; }
    Value getDrillStatusInfo(Key field) const { return kept->status[field]; }
    void addMorale(const Value& amount);
    std::int64_t getMoraleLimit() const;
    Value getCatchNpcInfo(int npc) const;
    Value getCatchNpcTime(int npc) const;
    bool checkCanCatchNpc() const;

    // Who may fight
    bool checkDrillUnlock() const;
    bool checkMinisterDrill(const Value& ministerId) const;
    void adjustToBattleOrNot(Callback<> action) const;    // a toast instead while a fight runs

    // What the player set for the fights of this session
    bool getAutoFightFlag() const { return login.autoFight; }
    void setAutoFightFlag(bool flag) { login.autoFight = flag; }
    bool getAutoBuyBuffFlag() const { return login.autoBuyBuff; }
    void setAutoBuyBuffFlag(bool flag) { login.autoBuyBuff = flag; }
    bool getOnekeyFightFlag() const { return login.onekeyFight; }
    void setOnekeyFightFlag(bool flag) { login.onekeyFight = flag; }

    // Awards
    void saveDrillAward(const Value& ministerId, const Value& drawReward);
    void takeFightResult(const Value& reply);    // the new rank, the enemy's score, the award for a beaten NPC
    Value getNpcClearAward() const { return kept->ground["NpcClearAward"]; }
    void saveNpcClearAward();

    // Notices, arrests and defences
    Value getRecentNotice() const { return kept->ground["RecentAnnouncement"]; }
    void setRecentNotice(const Value& notice);
    int getBattleHistoryNum() const { return int(kept->ground["BattleHistoryNum"].integer()); }    // unread
    void setBattleHistoryNum() { kept->ground.set("BattleHistoryNum", 0); }
    static void sortByDrillRank(const Value& list);    // those without a rank go
    void setLocalDataDefences(const Value& reply);
    Value getDefences() const;     // newest first
    Value getEnemyList() const;    // strongest first

    // Places where ministers are safe
    Value getDrillSeclusionInfo(const Value& seclusionId) const;
    void setSeclusions(const Value& records) { kept->seclusions = tableOr(records); }
    void addNewSeclusion(const Value& record) { kept->seclusions.push(record); }

private:
    // What begins anew with every login.
    struct Login {
        bool autoFight = false, autoBuyBuff = false, onekeyFight = false;
    };
    struct Kept {
        bool isLoaded = false;
        Value ground = Value::table(), status, seclusions = Value::table();
        void clear() { *this = {}; }
    };

    void init() override { login = {}; }

    Login login;
    KeptForRole<Kept> kept;
};

inline DrillMod& drillMod() { return module<DrillMod>(); }
