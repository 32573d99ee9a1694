// What the tables say of consorts. A row that is not there is none.
#pragma once
#include "modules/session/data/DataMod.h"
#include "value/RowIndex.h"
#include "value/lists.h"

class HaremTables {
public:
    Value getConcubineCfgList() const { return dataMod().getTcData("TcConcubine"); }
    Value getConcubineCfg(const Value& concubineId) const { return consorts(getConcubineCfgList(), concubineId); }
    Value getConcubineOneInfo(const Value& concubineId) const { return getConcubineCfg(concubineId); }
    Value getTcConcubinGroup(const Value& concubineId, Key field) const { return getConcubineCfg(concubineId)[field]; }
    Value getConcubineCfgListWithPowerClass(const Value& powerClass) const {
        return filtered(getConcubineCfgList(), {{"PowerClass", powerClass}});
    }

    // How a consort is met. The last two leave out those whom the player has.
    enum UnlockType { hidden = 0, travels = 1, signIn = 2, gifts = 4, nationalPower = 5 };
    Value getSomeTypeConcubineList(const Value& unlockType) const;
    Value getTravelConcubineCfgList() const { return getSomeTypeConcubineList(travels); }
    Value getTravelNotMarryList() const;
    Value getNotMarryConcubineList() const;

    // Skills
    Value getConcubinePowerCfg(const Value& powerClass) const { return row("TcPower", "PowerClass", powerClass); }
    Value getPowerSkillLvCfg(const Value& skillType, const Value& level) const {
        return findRecord(dataMod().getTcData("TcPowerSkillLev")[skillType], {{"Lv", level}});
    }
    Value getConcubineSpecialCfg(const Value& specialityId) const {
        return row("TcConcubineSpecial", "Id", specialityId);
    }

    // Titles: the row at a position is the title of that number, the last one the queen's.
    Value getTcConcubineTitle() const { return dataMod().getTcData("TcConcubineTitle"); }
    Value getConcubineTitleCfgWithTitle(const Value& title) const { return row("TcConcubineTitle", "Id", title); }
    // What every minister gets, the aptitude of heirs, the four attributes, and the experience for the next title
    Value getConcubineTitleAtt(const Value& title) const;

    // Intimacy. Without a level it is the whole table.
    Value getTightLvCfg(const Value& level = {}) const;
    Value getTcIntimateUnlockStrengthen(const Value& concubineId) const {
        return filtered(dataMod().getTcData("TcIntimateUnlockStrengthen"), {{"ConcubineId", concubineId}});
    }
    // The row of an unlock level, and what the rows up to it add to the strengthening limits
    struct IntimateStrengthen {
        Value row;
        std::int64_t concubineAdd = 0, ministerAdd = 0;
    };
    IntimateStrengthen getSingleIntimateUnlockStrengthen(
        const Value& concubineId, const Value& unlockLv, bool withSums = false) const;

    // Recruiting
    Value getTcConcubineActivity(const Value& concubineId) const {
        return row("TcConcubineActivity", "ConcubineId", concubineId);
    }
    Value getConcubineIdWithRecruitByItem(const Value& itemType, const Value& itemId) const;
    Value getConcubineIdWithRecruitItem(const Value& itemId) const;

private:
    static Value row(std::string_view table, Key field, const Value& id) {
        return findRecord(dataMod().getTcData(table), {{field, id}});
    }

    mutable RowIndex consorts{"Id"};
};
