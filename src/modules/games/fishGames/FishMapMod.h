// The maps of the fishing event: which are open, entering one, its stages and its end.
#pragma once

#include "modules/games/fishGames/Subject.h"

class FishMapMod : public fishGames::Subject {
public:
    // `mapStatus` of an entry. An ordinary map that is not open has none, and stands last.
    enum MapStatus { open = 1, played, scoreShort, notOpenNow, neverOpen };

    void getChooseMapData(Reply done = {});
    void initFishGamesOpenMapDict();
    Value getFishGamesOpenMapDict(const Value& mapId = {}) const;    // the entry of that map; else all, in their order

    struct OpenDays {
        std::string text;
        bool isOneDay = false;
    };
    static OpenDays getFishGameMapShowTime(const Value& openDays);

    // The map in play is the activity record's `MapId`. What the last one still asked, and what hung in its water, is
    // forgotten with it. Awards are saved, and left to the screen to show.
    void chooseMap(std::int64_t mapId);
    void enterSecondScene(Reply done = {});
    void fishGamesEnterNextLevel(Reply done = {}, Callback<> failed = {});
    // Adds the catch to the reply, as pairs of element id and count: `newOwnHookDict` and `newAlliesHookDict`.
    void getFishGamesGamesOver(Reply done = {}, Callback<> failed = {});

    struct StageResult {
        enum Outcome { mapCleared = 1, stageWon, targetMissed } outcome;
        std::int64_t target, score, stageId;
    };
    StageResult getFishGamesGameOverStatus() const;
    bool getFishGamesMapLastStage() const;
    Value getFishGamesAdvanceBonusPreview() const;    // the awards of the stage in play
    // What the board of a reply holds: {id, num, newFlag, addScore} for each element, new and valuable ones first.
    Value getFishGamesHookPreview(const Value& reply) const;

private:
    static void leaveMap();
    Value describeMap(const Value& mapId, const Value& entry) const;
};

inline FishMapMod& fishMapMod() { return module<FishMapMod>(); }
