// Attacks, what the last fight has brought, and the reports of earlier ones.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"

class SiegeLordFightMod : public siegeLord::Subject {
public:
    using MapPoint = siegeLord::MapPoint;

    // Each is true if it was refused because too few of the team stand, or because the city is closed.
    bool getSiegeLordAtcPvpData(MapPoint at, const Value& defTeamId, Reply done = {});
    // Marches there. The reply gets the anchor, `minPosT`.
    bool getEnterSiegeLordSeniorData(MapPoint at, Reply done = {});
    bool getSiegeLordCallFightData(MapPoint at, Reply done = {});    // fetches the next defenders
    bool getSiegeLordFightAreData(MapPoint at, Reply done = {}, bool fightsListedDefender = false);
    static void takeDefenders(const Value& reply);

    // The last fight
    enum class Result { won = 1, notWon };
    Result getSiegeLordFightResult() const {
        return role()["DefTeam"]["TeamStatus"] == 1 ? Result::won : Result::notWon;
    }
    enum class Outcome { bothStand = 1, defenderBeaten, attackerBeaten };
    std::optional<Outcome> getSiegeLordFightResult2() const;
    struct Fighter {
        double power, healthShare;
        std::optional<std::int64_t> injury;
        double health;
    };
    Fighter getSiegeLordActData(bool isBefore, bool isDefender, const Value& ministerId, bool withInjury = false) const;
    Value getSiegeLordActBuff(const Value& ministerId) const;    // the items spent: {showType: 1 attacker's, itemId}
    std::int64_t getSiegeLordFightIndex() const;                 // the page that the fight's screen is at
    void updateSiegeLordFightIndex(std::int64_t page) { role().set("fightIndex", page); }

    // Awards as they are shown, the event's currencies among them
    static Value getCrossSiegeLordFightAward(const Value& reply);
    static Value getCrossSiegeLordFirstAward(const Value& reply);
    Value getCrossSiegeLordTeamAward(const Value& teamId) const;

    // Reports. Without a page it is the next; one that comes after others were asked for is not handed on.
    struct Reports {
        Value lastTime = {}, enemyRid = {}, terrainId = {}, teamType = {}, teamStatus = {}, countryId = {};
        std::optional<int> page = {};
        int pageSize = 10;
    };
    void getSiegeLordRecordData(const Reports& asked, Reply done = {});

private:
    bool attack(int action, MapPoint at, Value fields, Reply answered);
    void takeFight(MapPoint at, const Value& reply);
    void tellOfDefenders(const Value& reply);
    static void takeBuffChoice(const Value& reply);
    static void tellOfFight();

    std::shared_ptr<std::string> reportFilter;    // pages asked under another are late
};

inline SiegeLordFightMod& siegeLordFightMod() { return module<SiegeLordFightMod>(); }
