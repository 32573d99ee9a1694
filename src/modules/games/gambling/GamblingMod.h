// The moon dice. The server picks the result of a throw; its score leads to better desks, each with its own awards.
#pragma once
#include "engine/display/geometry.h"
#include "modules/Module.h"
#include "modules/session/archive/LocalMarks.h"

#include <optional>

class GamblingMod : public Module {
public:
    static constexpr int tokenId = 19;    // a special item
    enum PoolClass { common = 1, rare };
    enum AchievementClass { personal = 1, serverWide };

    // The event, as the login told it. Its `ActivityType` is the theme.
    Value getActivityData(Key key) const { return activity[key]; }
    Value getActivityId() const { return activity["ActivityId"]; }
    Value getActivityStartTime() const { return activity["StartTime"]; }
    Value getActivityEndTime() const { return activity["EndTime"]; }
    Value getAwardEndTime() const { return activity["AwardEndTime"]; }

    // The game, as the last entry told it
    void enterGambling(Reply done = {});
    Value getGamblingData(Key key) const { return game[key]; }
    enum DialogType { open = 1, closed, over };
    DialogType dialogType() const;
    Value getFirstRecord() const { return game["IsFirstEnter"]; }
    bool getIfFirst() const { return isFirstEntry; }    // since the login
    void setIfFirst(bool isFirst) { isFirstEntry = isFirst; }
    void askNews();    // whether awards wait there

    // Tables
    static Value getMoonRule(const Value& ruleId);        // the whole table for an unknown one
    static Value getMoonDesk(const Value& deskId);        // the last for an unknown one
    static Value getDeskAwardCfg(const Value& deskId);    // {Item, PoolClass, index}, the rare ones first
    static std::pair<Value, Value> distinguishAward(const Value& awards);    // the rare ones and the common ones
    static std::optional<bool> ifRareAward(const Value& itemId, const Value& itemType);

    // Throwing. The result comes as "normal_gambling": the reply with the faces as `table`, `showNum` and `hasNewDesk`.
    void normalGambling(const Value& isLimit, Callback<> failed = {});
    static void randomGambling(Reply done = {});    // for fun, without the server: "random_gambling"
    // A throw may let the player choose awards of the desk at which it was made. It is remembered until he has done so.
    int awardsToChoose() const { return choice()["Num"].within(0, 99); }
    Value deskToChooseFrom() const { return choice()["Desk"]; }
    void chooseItem(const Value& indexes, Reply done = {});
    void setAwardHistory(const Value& awards);

    // Achievements
    void getMoonAchievement(const Value& request = {}, Callback<> done = {}, bool reset = false);
    void getAchievementAward(const Value& request, Callback<> done, Point button);
    void initAchievementData(bool reset);
    void setAchievementCfg();
    std::pair<Value, Value> getAchievementData(const Value& ofClass) const;    // by type, and the types in order
    Value getAchievementCfg(const Value& ofClass, const Value& type = {}) const;
    static int getStarLv(const Value& statuses);    // the first step that is not claimed; 0 if there is none
    bool getRedPointStatus(const Value& ofClass, bool asStored = false);
    void haveAwardNotGet(Callback<bool> done = {}, bool asStored = false);
    void haveRankAwardNotGet(Callback<bool> done = {}, bool asStored = false);

private:
    void init() override;
    void takeThrow(const Value& reply);
    void askRed(std::function<void()> tell, bool asStored);
    void takeReds(const Value& reply) const;

    LocalMarks marks() const { return {"Dice", getActivityId()}; }
    Value choice() const { return marks().get("Choice"); }

    Value activity, game;
    bool isFirstEntry = true, hasEntered = false;
};

inline GamblingMod& gamblingMod() { return module<GamblingMod>(); }
