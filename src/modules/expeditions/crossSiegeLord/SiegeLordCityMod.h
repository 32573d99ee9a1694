// The royal city, and the base camp with its coin.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"

class SiegeLordCityMod : public siegeLord::Subject {
public:
    // The status is stored, not live: the screen has it worked out again when the hours or the prestige change.
    enum Status { unknown, lacksPrestige, notYetOpen, held, vacant, over };
    void initSiegeLordCityOpenStatus();
    void updateSiegeLordCityOpenStatus(Status status) { activity().set("cityStatus", status); }
    Status getSiegeLordCityOpenStatus() const { return Status(activity()["cityStatus"].within(unknown, over)); }
    // Why the city, or a road that leads to it, cannot be attacked now; else "". Without a terrain it is the tile's.
    std::string crossSiegeLordCityPeriodTips(siegeLord::MapPoint at, const Value& terrainId = {}) const;
    bool isProtected() const;    // only then may teams be sent into it

    void getSiegeLordEnterCity(Reply done = {});
    void updateSiegeLordCityOwner(const Value& occupier);
    std::string getCrossSiegeLordRoyalName() const { return CrossSiegeLordMod::getAlliesName(cfg()["Royal"]); }
    // Seconds for which the opened terrain has been held: this time, and with the city's earlier times.
    std::optional<std::int64_t> getCrossSiegeLordCurCityOccupyTime() const;
    std::optional<std::int64_t> getCrossSiegeLordCityOccupyTime() const;
    static Value getCrossSiegeLordBaseChatInfo(const Value& record);    // {score, rank, how far behind the first}

    // What a garrison of the city may get, and what it gets for certain
    Value getCrossSiegeLordRoyalDefTeamAward() const;
    static Value getCrossSiegeLordRoyalDefTeamMustAward();

    void getSiegeLordBaseCampData(Reply done = {});
    void getSiegeLordBaseCampCoinData(Reply done = {});    // collects it
    std::int64_t waitingCoin() const { return role()["OutCoin"].integer() - role()["HaveOutCoin"].integer(); }
    enum class Heap { none = 1, small, large };
    std::optional<Heap> getSiegeLordCoinStatus() const;
};

inline SiegeLordCityMod& siegeLordCityMod() { return module<SiegeLordCityMod>(); }
