// Allies fight the enemies that a player has marked as too hard for him, and he theirs.
#pragma once
#include "modules/expeditions/island/Subject.h"

class IslandAssistMod : public island::Subject {
public:
    // With `isCoverage` it takes the place of an earlier mark.
    void markIslandEvent(
        const Value& affairId, bool isCoverage, const Value& defenseRid, Reply done, Reply failed = {});
    void getSelfIslandMark(Reply done) { ask(19313, {}, std::move(done)); }

    // The next page: `done` gets the player's own entries, the ended ones first, and then those of the others.
    void getIsLandHelfListData(int affairType, Reply done);
    static void cleanLastMarkTimeT();    // the lists begin anew

    struct Assist {
        Value affairId, defenseRid = {};
        bool isUseGold = false;
        Value serverId = 1, nickName = "";    // of the ally
        Reply endListener = {};               // with the reply, after the thanks; not if the fight has won nothing
        Reply failLitener = {};               // with the `AffairStatus` of an enemy that cannot be fought any more
    };
    void assistAtk(const Assist& assist);

    // What the enemy was worth that allies have beaten. It is stored at once; `done` follows the show of their fights,
    // and does not run if there were none.
    void getAssistAward(const Value& affairId, Callback<> done);

    static Value getIsLandLeftAssistVitData() { return role()["AssistVitData"]["Remaining"]; }
    static std::int64_t getIslandAssistVitMax() { return role()["AssistVitData"]["MaxRounds"].integer(15); }
    static std::int64_t getIslandGoldAssistLeftNum();

    static void setIslandAssistRed();    // by the player's own entries of both lists

private:
    static void takeDebris(const Value& reply);
};

inline IslandAssistMod& islandAssistMod() { return module<IslandAssistMod>(); }
