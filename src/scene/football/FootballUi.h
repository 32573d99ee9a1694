// The boxes of the football event.
// Sources: TrainingGame.cpp, awardTabs.cpp, footballScene.cpp, prepLiveDialog.cpp
#pragma once

#include "engine/Callback.h"
#include "engine/registry.h"

#include <memory>

class FootballUi {
public:
    void createFootBallTotalActivityContent(int ranking);    // 1 champion, 2 devotion
    void footballSelectTeamDialog(Callback<> chosen);
    [[nodiscard]] std::shared_ptr<void> createTestingLoadingMask();    // it stands as long as somebody holds this
    void prepLiveDialog();                                             // the stadium
    void trainingGame(int kind);                                       // a run that has begun

private:
    std::weak_ptr<void> stadium;    // held while it is open
};

inline FootballUi& footballUi() { return module<FootballUi>(); }
