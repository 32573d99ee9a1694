// What helps the angler: items used on the map, the questions of story elements, stamina, and the help of allies.
#pragma once

#include "modules/games/fishGames/Subject.h"

class FishItemMod : public fishGames::Subject {
public:
    struct CheatUse {
        Value itemId, num;
        Value elementUuid = {}, snapshotMapInfo = {};
        Reply listener = {};
        Callback<> failListener = {};
    };
    void getFishGamesUseCheatItem(const CheatUse& use);

    // `done` is given what was won, points and coins too: a list to be shown, never saved.
    void getFishGamesAnswerPlot(const Value& storyId, const Value& result, Reply done = {});
    static Value getFishGamesAnswerPlotAward(const Value& reply);

    void getFishGamesUseGoldRecoverVit(Reply done = {});
    void getFishGamesUseLimitItemRecoverVit(Reply done = {});

    enum class Alliance { member = 1, hasBestAngler, none };
    Alliance getFishGamesAlliesStatus() const;
    void getFishGamesAllianceList(Reply done = {});    // is given the allies
    void fishGamesSendItem(const Value& receiver, const Value& itemId, Reply done = {});

    // The help that allies have sent; `getFishGamesSendItem` takes one onto the map.
    struct HelpList {
        int assistType = 0, notReceive = 0;
    };
    void getHelpSceneData(HelpList which, Reply done = {});
    void getFishGamesSendItem(const Value& assistId, const Value& elementUuid, Reply done = {});
    static Value handleAssistListData(const Value& assists);    // {day, entries} by the day of the month, descending

private:
    static void showCheat(const Value& itemId, std::int64_t powerGained);
};

inline FishItemMod& fishItemMod() { return module<FishItemMod>(); }
