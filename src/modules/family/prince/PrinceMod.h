// The player's heirs, their school and their energy for study. The records are those of the login data: other features
// read them there. Whoever names a heir whom the player does not have gets none.
#pragma once
#include "modules/Module.h"
#include "modules/family/prince/PrinceTables.h"

#include <utility>

class PrinceMod : public Module, public PrinceTables {
public:
    // Until their marriage, heirs pass these in order.
    enum Stage { newborn = 1, child = 2, pupil = 3, student = 4, seekingMate = 5, married = 6 };

    Value getTbPrince() const { return tableOr(dataMod().getRoleData("TbPrince")); }    // the eldest first
    Value getPrinceInfo(const Value& princeId) const { return findRecord(getTbPrince(), {{"Id", princeId}}); }
    void setPrinceInfo(const Value& princeId, const Value& prince) const;    // one without attributes keeps the old
    void setPrinceSingleInfo(const Value& princeId, Key field, const Value& value) const;    // only what it has already
    void addNewPrince(const Value& prince) const;
    static std::int64_t getPrinceTotalAtt(const Value& attributes);

    // Energy for study: {Remaining, ChargeAt}, with a point more each period
    std::int64_t getEnergyCd() const { return dataMod().getEnvCfg("PrinceEnergyCDTime").integer(); }
    std::int64_t getEnergyMax() const;
    bool isNeedRecoverEnergy(const Value& prince) const { return prince["Remaining"].integer() < getEnergyMax(); }
    void recoverEnergy(const Value& prince) const;    // one point, which was due

    // The school. Those who have a seat come first in the list; while no seat is open, all are listed.
    std::int64_t getSeatUnlockNum() const;
    std::pair<Value, std::int64_t> getUnInvestiturePrince() const;    // with the number of open seats
    Value getStudyPrince() const;
    bool checkIfShowRedPoint() const;
    bool checkPrinceStudy() const;
    bool checkPrinceRemaining() const;

    // Investiture
    bool judgeCanInvestiture(const Value& princeId) const;
    bool getSkipInvestitude() const { return login.skipInvestiture; }
    void setSkipInvestitude(bool flag) { login.skipInvestiture = flag; }

private:
    // What begins anew with every login.
    struct Login {
        bool skipInvestiture = false;
    };

    void init() override;
    Value seated(int firstStage, int lastStage) const;

    Login login;
};

inline PrinceMod& princeMod() { return module<PrinceMod>(); }
