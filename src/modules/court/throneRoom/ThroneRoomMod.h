// The taxes of the realm: rounds that come with time, and the stores that cap what they bring. Memorials of the
// ministers come the same way.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"

#include <optional>

enum class TaxKind { silvers = 1, grains, soldiers, memorial };
const char* resourceOf(TaxKind kind);    // none of memorials

class ThroneRoomMod : public Module {
public:
    // The stores: "Treasury", "Granary", "Barrack"
    Value getExchequer() const { return dataMod().getRoleData("Exchequer"); }
    void updateExchequer(const std::string& store, const std::string& field, const Value& value);
    // The most that a store can hold, by a field such as `TreasuryCapacity`: at its own level, or at any other
    std::int64_t getCapacity(const std::string& field) const;
    std::int64_t getCapacity(TaxKind kind) const;
    std::optional<std::int64_t> getCapacity(const std::string& field, const Value& level) const;

    // Counters {Remaining, MaxRounds, ChargeAt}; a full one has no `ChargeAt`. Those of the taxes lie under the name of
    // the resource.
    Value getTaxation() const { return kept->taxation; }
    void setTaxation(const Value& counters);
    void setSingleTaxation(const std::string& resource, const std::string& field, const Value& value);
    Value getComment() const { return kept->memorial; }    // and the minister who waits for the seal
    void setComment(const Value& counter);
    void updateComment(const std::string& field, const Value& value);
    void changeTaxation(TaxKind kind);    // takes the round that is due, one a call

    // The training of the alliance's soldiers
    Value getAllianceTrain() const { return kept->training; }
    void replaceAllianceTrain(const Value& record);
    void setAllianceTrain(const std::string& field, const Value& value);

    // Whether there is a tax with all its rounds ready
    Value getLevyFlag() const { return dataMod().getRoleData("DragonThroneRedDot"); }
    void updateLevyFlag(const Value& flag) { dataMod().getTbData()["RoleData"].set("DragonThroneRedDot", flag); }
    void updateLevyFlagWithData();

    enum class Levy { canCollect, noTimes, full, noGrains };
    // The grain on the screen counts, if it is given: it may still be running up.
    Levy canCollect(TaxKind kind, bool allRounds = false, std::optional<std::int64_t> shownGrains = {}) const;
    bool canCollectOnce() const;
    void setCollectData(const Value& preview) { login.collectData = preview; }    // of all rounds, by resource

    void setGetFirstImperial(const Value& flag) { login.firstImperial = flag; }
    Value setGetFirstImperial() const { return login.firstImperial; }

private:
    // What begins anew with every login.
    struct Login {
        Value collectData, firstImperial;
    };
    struct Kept {
        Value taxation = Value::table(), training = Value::table();
        // Stands in until the server has told.
        Value memorial = {
            {"Remaining", 2937}, {"MaxRounds", 3000}, {"ChargeAt", "2016-12-03 14:04:04"}, {"Cooldown", 687.948148}};
    };
    void init() override { login = {}; }

    Login login;
    KeptForRole<Kept> kept;
};

inline ThroneRoomMod& throneRoomMod() { return module<ThroneRoomMod>(); }
