// What the areas of a level gain, wins and buffs, ends with the level. While the last fight of it is still shown, they
// stand beside those of the next level.
#pragma once
#include "modules/Module.h"

#include <map>

Value campaignRecord();    // made if the login brought none

class LevelGainsMod : public Module {
public:
    void addWin(int area);
    void addBuff(const Value& buffId, const Value& pointId);    // won at that point; too late after its level
    void addLastBuff(const Value& buffId);                      // of the fight that finished the level
    void levelWon();                                            // what there is now belongs to a finished level
    void forgetFinished();

    void takeProgress(const Value& reply);    // of a fight after which a finished level is forgotten at once

private:
    struct Finished {
        std::map<std::string, std::int64_t> wins;    // by area
        int buffs = 0;                               // the first ones of the list
    };

    void init() override { finished = {}; }

    Finished finished;
};

inline LevelGainsMod& levelGainsMod() { return module<LevelGainsMod>(); }
