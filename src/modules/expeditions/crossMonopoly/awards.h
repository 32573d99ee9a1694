// What the board event gives for progress: achievements, a pass card that goes by the score, and rank awards.
#pragma once
#include "modules/timed/EventAchievements.h"
#include "modules/timed/EventPass.h"
#include "modules/timed/EventRanks.h"

class MonopolyAchievementMod : public EventAchievements {
public:
    MonopolyAchievementMod();

private:
    void init() override {}    // the flags for claiming all outlive a login of the same player
    void takeClaims(const Value& reply) const override { event.takePartial(reply); }
};

class MonopolyPassMod : public EventPass {
public:
    MonopolyPassMod();

private:
    void takeClaims(const Value& reply) override;
};

class MonopolyRankMod : public EventRanks {
public:
    MonopolyRankMod();

    // The rows are stored as the server sends them.
    void getRankList(int rankType, Reply done = {}) override { getRankDataListPort(rankType, std::move(done)); }
    void getRankDataListPort(int rankType, Reply done = {}, int start = 0, int end = 100);
    // Players as {name, score, role, server}, alliances with their first four columns.
    Value getRankDataForTenWithPersonalAndAlliance(int rankType) const;
    static std::string getServerNickName(const Value& serverId, const Value& nickName);
};

inline MonopolyAchievementMod& monopolyAchievementMod() { return module<MonopolyAchievementMod>(); }
inline MonopolyPassMod& monopolyPassMod() { return module<MonopolyPassMod>(); }
inline MonopolyRankMod& monopolyRankMod() { return module<MonopolyRankMod>(); }
