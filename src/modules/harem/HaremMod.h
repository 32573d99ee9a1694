// The player's consorts.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

class HaremMod : public Module {
public:
    Value getConcubineList() const { return tableOr(dataMod().getRoleData("TbConcubine")); }    // the roster itself
    // None if the player does not have the consort
    Value getConcubineInfo(const Value& concubineId) const {
        return findRecord(getConcubineList(), {{"CfgId", concubineId}});
    }
    void addNewConcubine(const Value& /*concubine*/) { unbuilt(); }
    void updateTotalIntimate() { unbuilt(); }
    Value getConcubineIntimateMax() const { return unbuilt(); }
    void setConcubineStrengthenLv(const Value& /*concubineId*/, const Value& /*level*/) { unbuilt(); }

    bool getBoyConcubine(const Value& /*concubineId*/) const { return unbuilt(); }    // shown to this player as a man
    int getConcubineSex(const Value& /*concubineId*/) const { return unbuilt(); }     // 0 woman, 1 man
    std::string getConcubineName(const Value& /*concubineId*/, const Value& /*sex*/ = {}) const { return unbuilt(); }
    // That she wears
    Value getConcubineCostumeId(const Value& /*concubineId*/, const Value& /*concubine*/ = {}) const {
        return unbuilt();
    }

    // What can be done now
    bool canUnlockIntimate(const Value& /*concubineId*/) const { return unbuilt(); }
    bool checkConcubineCanUpgradeSkill(const Value& /*concubineId*/) const { return unbuilt(); }
    bool getCanUpgradeTitleFlag() const { return unbuilt(); }
    bool checkCanRandomFavor() const { return unbuilt(); }
    bool getRedStatus(const Value& /*concubineId*/) const { return unbuilt(); }    // a new costume waits
    void updateRedStatus(const Value& /*concubineId*/) { unbuilt(); }
    void setTbConcubineActivity(const Value& /*list*/) { unbuilt(); }
    void setHaremTargetRed(const Value& /*flag*/) { unbuilt(); }

    // The tables
    Value getConcubineCfg(const Value& concubineId) const {
        return findRecord(dataMod().getTcData("TcConcubine"), {{"Id", concubineId}});
    }
    Value getConcubineCfgListWithPowerClass(const Value& powerClass) const {
        return filtered(dataMod().getTcData("TcConcubine"), {{"PowerClass", powerClass}});
    }
    Value getConcubinePowerCfg(const Value& powerClass) const {
        return findRecord(dataMod().getTcData("TcPower"), {{"PowerClass", powerClass}});
    }
    Value getTcConcubineTitle() const { return dataMod().getTcData("TcConcubineTitle"); }
    Value getIntimateUnlockStrengthen(const Value& /*concubineId*/) const { return unbuilt(); }    // {UnlockLv}
    // The row of an intimacy level, and what the rows up to it add to the strengthen levels
    struct IntimateStrengthen {
        Value row;
        std::int64_t concubineAdd = 0, ministerAdd = 0;
    };
    IntimateStrengthen getSingleIntimateUnlockStrengthen(
        const Value& /*concubineId*/, const Value& /*unlockLv*/, bool /*withSums*/ = false) const {
        return unbuilt();
    }
    Value getSomeTypeConcubineList(const Value& /*unlockType*/) const { return unbuilt(); }
    Value getTcConcubineActivity(const Value& concubineId) const {
        return findRecord(dataMod().getTcData("TcConcubineActivity"), {{"ConcubineId", concubineId}});
    }
    Value getConcubineTitleCfgWithTitle(const Value& /*titleId*/) const { return unbuilt(); }
    Value getConcubineIdWithRecruitItem(const Value& /*itemId*/) const { return unbuilt(); }
    Value getConcubineIdWithRecruitByItem(const Value& /*itemType*/, const Value& /*itemId*/) const {
        return unbuilt();
    }
};

inline HaremMod& haremMod() { return module<HaremMod>(); }
