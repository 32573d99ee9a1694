// The player's stay at the festival: the red dot at its entrance, the way in and out, and the passing of its stages.
#pragma once
#include "modules/NewerChanges.h"
#include "modules/expeditions/naadam/NaadamSubject.h"
#include "net/OneRequest.h"

class NaadamVisitMod : public NaadamSubject {
public:
    static constexpr const char* scene = "scene.naadam.naadamScene";

    bool getMainRedStatus() const;
    void setSeasonSecondRedStatus(bool isRed) { login->secondSeasonRed = isRed; }

    void enterMainScene(Callback<> entered = {});    // one entry at a time
    void levelMainScene();                           // leaves it
    void endVisit() { pushes = {}; }                 // for the scene, by whatever road it goes
    // Shows something in the festival's scene: now, or as soon as a player who is entering has arrived, else never.
    void whenInside(Callback<> show);

    // With a callback the lottery's tables are fetched too, before it runs.
    void getSceneData(Reply done = {}, bool skipsEndingAward = false);
    void getSecondSceneData(Reply done = {});
    void takePush(const Value& blocks);

    void updateWholeActivityStage();    // the screens run it each second: it tells what has changed since

    // Kept for the screens
    bool getClickStatus() const { return kept->isClicked; }
    void setClickStatus(bool isClicked) { kept->isClicked = isClicked; }
    Value getEnterMainScene() const { return kept->enterMainScene; }
    void setEnterMainScene(const Value& flag) { kept->enterMainScene = flag; }

private:
    struct Stages {
        NaadamMod::Stage activity, daily, boss, secret;
    };
    struct Login {
        std::optional<Stages> watched;
        std::vector<Callback<>> atArrival;
        bool secondSeasonRed = false;
    };
    struct Kept {
        Value enterMainScene;
        bool isClicked = false;
    };

    void init() override { login.clear(); }
    void logout() override { endVisit(); }
    static void takeMainScene(const Value& reply, bool skipsEndingAward);

    NewerChanges pushed;
    KeptForEvent<Login> login{*this};
    KeptForEvent<Kept> kept{*this};
    PushLabel pushes;
    OneRequest entering;
};

inline NaadamVisitMod& naadamVisitMod() { return module<NaadamVisitMod>(); }
