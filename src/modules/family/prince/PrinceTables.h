// What the tables say of heirs. A row that is not there is none.
#pragma once
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

class PrinceTables {
public:
    Value getTcPrinceTalent(const Value& id) const { return row("TcPrinceTalent", "Id", id); }
    Value getTcPrinceTemper(const Value& id) const { return row("TcPrinceTemper", "Id", id); }
    Value getTcPrinceSpecial(const Value& id) const { return row("TcPrinceSpecial", "Id", id); }
    Value getTcPrinceTitle(const Value& id) const { return row("TcPrinceTitle", "Id", id); }
    int getTcPrinceTemperIndex(const Value& temperId, const Value& sex) const;    // among the tempers of that sex
    std::string getPrinceTitle(const Value& prince) const;                        // of a record {Title, Sexual}

    // The time that a study level takes, and what is left of a time after it
    std::int64_t getNeedStudyTime(const Value& level) const;
    std::int64_t changeStudyTime(std::int64_t time, const Value& level) const { return time - getNeedStudyTime(level); }

    // Seats of the school, numbered from 1
    static constexpr int getSeatLimitNum() { return 7; }
    Value getSeatUnlockNeedGold(const Value& seat) const {
        return row("TcPrinceSchoolExtension", "SeatNum", seat)["Cost"];
    }

private:
    static Value row(std::string_view table, Key field, const Value& id) {
        return findRecord(dataMod().getTcData(table), {{field, id}});
    }
};
