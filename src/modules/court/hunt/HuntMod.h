// The hunting grounds. At noon ministers search the grass of one scene after another and fight its monsters; at night
// they strike a boss together with all players. What they earn is exchanged for items.
#pragma once
#include "enum/HUNT_MINISTER_STATUS.h"
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/court/hunt/HuntTables.h"
#include "net/OneRequest.h"

class HuntMod : public Module, public HuntTables {
public:
    // The hunt as the server last told it, from `initData` until `clean`
    void initData(const Value& reply);
    void clean() { kept->clear(); }
    Value getRoleHuntInfo(Key field) const { return kept->role[field]; }
    Value getNightBossInfo(Key field) const { return kept->boss[field]; }
    Value getHuntAwardTips() const { return kept->hunting["HuntTips"]; }    // the boss's rank award, if it has a `Type`
    Value getSelfBossDamageRank() const { return kept->hunting["SelfBossRank"]; }
    void updateRoleHunt(const Value& record);
    void updateNightBoss(const Value& record);
    void updateBoss(const Value& reply);    // its `NightBoss`, `Hp` and `Rank`
    void setHuntAwardTips(const Value& tips);
    void addHuntScore(const Value& amount);
    void updateLastHuntInfo(const Value& lastHunt);

    // Which hunt it is, and when
    Value getCurHuntType() const;    // a HUNT_TYPE
    Value getHuntStartTime() const;
    Value getHuntEndTime() const;
    void checkHuntTypeStatus();    // tells when one hunt has given way to the other

    // The noon hunt
    std::string getHuntFightStatus() const;    // "discovery" in the grass, or "fight"
    bool checkGrassDiscovery(const Value& position) const;
    bool checkCanGetTaskAward() const;
    struct Monster {
        std::int64_t scene, monster;
    };
    // The one that is fought, or that the grass hides. After a scene's last one it is the first of the next scene.
    Monster getMonsterInSight() const;
    Monster getCurHuntSceneMonsterId();    // the same, and the kills of a scene that is left are forgotten
    Value getCurMonsterCfg() const;

    // Each minister attacks once in a hunt, and again after a recovery.
    int getMinisterFightStatus(const Value& ministerId) const;    // a HUNT_MINISTER_STATUS
    std::string getAllMinisterFightStatus() const;                // "canAtk", "canRecovery" or "allWaiting"
    int getRecoveryMinisterNum() const { return ministersIn(HUNT_MINISTER_STATUS::RECOVERY).size(); }
    Value getAutoFightMinisterId() const;
    bool getAutoFightFlag() const { return login.autoFight; }
    void setAutoFightFlag(bool flag) { login.autoFight = flag; }

    // Prices rise with every exchange, the first of which has the index 0.
    std::int64_t exchangeItemCount(const Value& exchangeId) const;
    std::int64_t getItemNeedScore(const Value& exchangeId) const;
    std::int64_t getItemNeedAllScore(const Value& exchangeId, std::int64_t last) const;    // up to that index
    std::int64_t getItemcanChangeCount(std::int64_t score, const Value& exchangeId, std::int64_t most) const;

private:
    // What begins anew with every login.
    struct Login {
        Value lastHunt = Value::table();
        bool autoFight = false;
        Value checkedEnd;              // the server was asked what follows it,
        std::int64_t nextCheck = 0;    // and is not asked again before this time
    };
    struct Kept {
        Value hunting, role, boss;
        void clear() { *this = {}; }
    };

    void init() override;
    Value timeOf(const char* atNoon, const char* atNight) const;
    Value ministersIn(int status) const;    // the strongest first

    Login login;
    KeptForRole<Kept> kept;
    OneRequest checking;
};

inline HuntMod& huntMod() { return module<HuntMod>(); }
