// The boxes of the academy contest that its modules and others open. Those of a study are shown only on its map;
// elsewhere what follows them runs at once.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class CrossContendUi {
public:
    void createCrossContendLeaderboard(int ranking, const Value& reply);
    void updateCrossContendEnd();

    // `kind` is a `Popup` of `ContendStudyMod`, and the record has `WisdomAdd` and `AcademyAward` or `Award`.
    void crossContentLearnAwardPopup(std::int64_t kind, const Value& record);
    void crossContentDieTipsPopup(Callback<> closed);    // the player was driven out
    void showMeditationDialog(const Value& offlineAward, Callback<> closed = {});
    void showMeditationDialogNoAward(const Value& academyType);
};

inline CrossContendUi& crossContendUi() { return module<CrossContendUi>(); }
