// Training the consorts who play football: a game of several nodes, or a sweep that takes its award without playing.
#pragma once

#include "modules/games/football/Subject.h"
#include "modules/games/football/TrainingRun.h"

class FootballTrainMod : public football::Subject {
public:
    enum Kind { normal = 1, withItem };    // paid with training power, or with an item

    static Value getTrainGameTotalNodeNum();
    std::int64_t getNowTrainNode() const;
    static std::int64_t getTrainGameMaxHp(std::int64_t node);
    Value getTrainGameHp() const { return training()["TrainHpNum"]; }
    static football::Course getCourse();
    football::TrainingRun getRun() const;    // as the server told it last
    Kind getKindOfRun() const { return training()["TrainType"] == trainTypeOf(withItem) ? withItem : normal; }
    static Value getAwardOfNode(Kind kind);                                 // for each node that is passed
    static int trainTypeOf(Kind kind) { return kind == normal ? 1 : 3; }    // as requests name it
    static std::int64_t getMaxSweepNum(Kind kind);
    std::int64_t getRemainSweepNum(Kind kind) const;
    Value getSweepAwardInfo(Kind kind) const { return training()[kind == normal ? "TrainAward" : "ItemTrainAward"]; }

    static std::int64_t getSoccerPowerCD();           // seconds
    static std::int64_t getSoccerPowerAuthReply();    // what one period brings
    static std::int64_t getSoccerPowerMax();
    std::int64_t getFootballTrainPower() const;    // first books the gains that are due
    std::int64_t nextPowerAt() const;              // in seconds
    bool getEntranceRedPointStatus() const;
    static Value getBuySoccerPowerNeedGoldNum();
    static Value getItemTrainNeedItemInfo();    // {type, id, count}
    enum class Lack { nothing, power, item };
    Lack checkTrainResEmpty(Kind kind) const;

    // A `SoccerTrainAward` of the replies is saved, and left to the screen to show. It is given `UnlockShopFlag` if a
    // level of the shop opened.
    void getSoccerTrainData(Reply done = {});
    void trainPlayer(Kind kind, const Value& outcome, const Value& timeLeft, Reply done = {});
    void sweepTrainPlayer(Kind kind, Reply done = {});
    void endTrainGame(Reply done = {});
    void trainConcubineInfo(Reply done) { send(16809, {}, std::move(done)); }
    void selectTrainConcubine(const Value& consortId, Reply done = {});
    void footBallBuyTrainTime(Reply done = {});

private:
    static Value training() { return footballMod().getTrainInfo(); }
    void handleGetItemLeftInSoccerRoleInfo(const Value& block) const;
    void takeTraining(const Value& reply) const;
};

inline FootballTrainMod& footballTrainMod() { return module<FootballTrainMod>(); }
