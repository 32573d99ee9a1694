// The feast across servers, with what it tells the hub and the season.
#pragma once
#include "modules/games/manHanFeast/Feast.h"

class CrossManHanFeastMod final : public Feast {
public:
    CrossManHanFeastMod();
    static constexpr int activityType = 2014;

    void syncManHanData(const Value& block);    // an empty one ends the event
    void updateData(const Value& reply) override;

    Phase getCrossManHanBtnStage() const { return buttonPhase(cross.times, getManHanFeastActivity()["OpenTime"]); }
    bool checkActivityExist() const;
    std::int64_t getLvLimitStatus() const { return levelLimit(); }    // the level itself

    void setSeasonSecondRedStatus(const Value& isRed) { setManhanRedT("SecondSeason", isRed); }
    bool getManhanMainSceneRed() const override;
    void setManhanMainSceneRed() override;
    bool getCrossSetRedStatus() const { return getManhanRedT()["crossSetRed"] || getManhanMainSceneRed(); }

    bool getShowMainScenePopups() const;
    void setManScenePopupsFlag(bool wasShown) { cross.manScenePopupsFlag = wasShown; }
    Value getManhanInteractionItem() const { return cross.interactionItem; }
    void setManhanInteractionItem(const Value& item) { cross.interactionItem = item; }

private:
    struct Cross {
        Value times;    // start, end and end of the awards: they move with a sync only
        Value interactionItem;
        bool manScenePopupsFlag = false;
    };

    void init() override;
    void forgetEvent() override;

    Cross cross;
};

inline CrossManHanFeastMod& crossManHanFeastMod() { return module<CrossManHanFeastMod>(); }
