// The chain that makes a minister's four attributes, and the one road by which a change of them reaches the national
// power. An attribute is a record of named parts, and its value their sum. The part `Buff` is worked out here: what
// consorts, halo, mansion and destiny add.
#pragma once
#include "engine/HeldBack.h"
#include "modules/Module.h"

#include <map>
#include <optional>
#include <utility>

class MinisterAttributeMod : public Module {
public:
    // Values. Those of a minister the player does not have are a preview.
    std::int64_t getMinisterAttributeWithType(const Value& ministerId, int attributeType = 1) const;
    std::int64_t getMinisterAttributeTotalAdd(const Value& ministerId) const;
    std::int64_t getMinisterAptitudeWithType(const Value& ministerId, int attributeType = 1) const;
    std::int64_t getMinisterAptitudeTotalAdd(const Value& ministerId) const;
    std::int64_t getMinisterBooksTotalAdd(const Value& ministerId) const;
    Value getAllMinisterBaseAttribute() const;
    Value getMinisterListSortByAtt() const;      // the roster itself, put in this order
    Value getMinisterListSortByPoint() const;    // by aptitude, then by attributes

    // Changes. Each replaces a minister's list and tells the national power the difference.
    void updateMinisterAttribute(const Value& minister, const Value& attributes, bool show = false, bool rise = false);
    // For a list that waits until a show has ended. It counts for nothing once a newer one has come.
    HeldBack holdMinisterAttribute(const Value& minister, const Value& attributes);
    struct Changes {
        Value ministerList;    // by id: what is new of {Attribute, Aptitude, EquipmentDict, FightPower}
        bool bShow = false;
        Value showUpPower = {};
    };
    void updateMinisterListAttribute(const Changes& changes);
    void replaceQuietly(const Value& minister, const Value& attributes);    // the power does not follow
    struct Comparison {
        Value oldAttribute = {}, newAttribute = {};    // without old ones everything is new
        bool bShow = false;
        Value upPower = {};
        bool notCompare = false;    // tells the differences to nobody
    };
    Value compareBaseAttribute(const Comparison& change) const;

    // The role's buffs have changed: works out the part `Buff` of all ministers. That of the named one comes from its
    // new list. Gives what the national power gains by the last change of the buffs.
    Value updateBuffParts(const Value& ministerId = {}, const Value& attributes = {});

    // The shares of one attribute
    struct Share {
        Value ministerId, curAttribute;
        int attributeType = 1;
        double extraAddNum = 0;                     // what others add to the base
        std::optional<double> extraAddBuff = {};    // a percentage
    };
    double ministerMedalAdd(const Value& ministerId, int attributeType) const;
    double ministerConcubineTitleAdd() const;
    std::pair<double, double> ministerHaremAdd(
        const Value& ministerId, int attributeType) const;               // and its flat part
    std::pair<double, int> ministerHaloAdd(const Share& share) const;    // and the kind of halo
    double ministerMansionAdd(const Share& share) const;
    double ministerDestinyAdd(const Share& share) const;
    Value getMinisterMansionBuff(const Value& ministerId) const;    // a percentage for each attribute
    Value getTbMinisterBuilding() const;                            // by `BuildingId`

private:
    struct Waiting {
        Value attributes;
        Life life;
    };
    // What begins anew with every login.
    struct Login {
        std::map<std::int64_t, Waiting> waiting;    // for a show to end, by minister
    };
    void init() override { login = {}; }
    Value replace(const Value& minister, const Value& attributes);
    Value waitingFor(const Value& minister) const;

    Login login;
};

inline MinisterAttributeMod& ministerAttributeMod() { return module<MinisterAttributeMod>(); }
