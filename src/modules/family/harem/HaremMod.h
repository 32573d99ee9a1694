// The player's consorts: the records as the server sent them. They are those of the login data record, so what is
// written into one every reader sees. Whoever names a consort whom the player does not have gets none.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/family/harem/ConcubineForms.h"
#include "modules/family/harem/FavourEnergy.h"
#include "modules/family/harem/HaremTables.h"

#include <utility>

class HaremMod : public Module, public HaremTables, public ConcubineForms, public FavourEnergy {
public:
    // The roster itself. Screens put it in order: walk a copy if others may do so meanwhile.
    Value getConcubineList() const { return tableOr(dataMod().getRoleData("TbConcubine")); }
    Value getConcubineInfo(const Value& concubineId) const;
    int getHaremConcubineIndex(const Value& concubineId) const {    // 0: not there
        return positionOf(getConcubineList(), {{"CfgId", concubineId}});
    }
    enum Direction { previous = 1, next = 2 };
    Value getConcubineIndexId(const Value& concubineId, int direction) const;    // the neighbour in the roster
    Value getConcubineInfosForTitle(const Value& title) const {
        return filtered(getConcubineList(), {{"Title", title}});
    }
    std::int64_t getEmperorConcubineNum() const;
    void addNewConcubine(const Value& concubine);
    void updateConcubineListInfo(const Value& roster) const;    // other records: keep ids, not records

    // Intimacy
    std::int64_t getTotalIntimate() const;
    std::int64_t getConcubineIntimateMax() const;
    void updateTotalIntimate() const;    // whoever changes a level calls this
    std::int64_t getConcubineTotalIntimateExp(const Value& concubineId, const Value& level = {}) const;
    Value getIntimateUnlockStrengthen(const Value& concubineId) const;    // {UnlockLv}
    void setIntimateUnlockStrengthen(const Value& concubineId, const Value& unlockLv) const;
    Value getConcubineStrengthenLv(const Value& concubineId) const;
    void setConcubineStrengthenLv(const Value& concubineId, const Value& level) const;
    void takeIntimacy(const Value& concubineId, const Value& reply) const;    // {IntimateLv, Intimate, SkillLv}

    // The costume that a consort wears, and its level. A record may stand in for the id.
    std::pair<Value, Value> getConcubineCostumeId(const Value& concubineId, const Value& concubine = {}) const;
    bool getRedStatus(const Value& concubineId);    // whether a new costume waits
    void setRedStatus(const Value& concubineId, bool flag);
    void updateRedStatus(const Value& concubineId);

    // What can be done now
    bool canUnlockIntimate(const Value& concubineId) const;
    bool checkConcubineCanUpgradeSkill(const Value& concubineId) const;
    bool canGrow(const Value& concubineId) const;    // one or the other
    bool checkCanUpgradeSkill() const;
    bool canRise(const Value& concubineId) const;    // to any title but the queen's
    bool getCanUpgradeTitleFlag() const;             // any of them can
    enum Queen { nobody = 0, replaceable = 1, untilMidnight = 2 };
    int getUpgradeQueenFlag() const;
    bool getLockFavorStatus() const;      // favours are hidden
    bool getLockUndressStatus() const;    // false where undressing is switched off

    // What screens and other features leave here
    bool getSetRecoverTenCheck() const { return login.recoverTen; }
    void getSetRecoverTenCheck(bool flag) { login.recoverTen = flag; }
    bool getHaremTargetRed() const { return bool(dataMod().getRoleData("TargetConcubineRed")); }
    void setHaremTargetRed(const Value& flag) const;
    Value getTbConcubineActivity() const { return kept->activities; }
    void setTbConcubineActivity(const Value& activities);
    Value getConcubineActivityConfigData(const Value& key) const;

    void forgetMarks() { login = {}; }    // as after a login

private:
    // What begins anew with every login.
    struct Login {
        bool recoverTen = false;
        Value costumeMarks = Value::table();    // by consort, worked out when first asked for
    };
    struct Kept {
        Value activities;
    };

    void init() override;

    Login login;
    mutable int lastFound = 0;    // a position in the roster
    KeptForRole<Kept> kept;
};

inline HaremMod& haremMod() { return module<HaremMod>(); }
