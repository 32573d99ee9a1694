// A subject of an event that marks its achievements, the player's own and those of the alliance, until the event ends:
//     class TeaAchieveMod : public AchievementReds<EventSubject<teaMod>> { ... };
#pragma once
#include "modules/timed/KeptForEvent.h"

template <class Subject> class AchievementReds : public Subject {
public:
    bool getPersonalAchievementRed() const { return reds->own; }
    bool getAlliesAchievementRed() const { return reds->allied; }
    void setPersonalAchievementRed(bool isRed) { reds->own = isRed; }
    void setAlliesAchievementRed(bool isRed) { reds->allied = isRed; }

protected:
    using Subject::Subject;

    struct Reds {
        bool own = false, allied = false;
    };
    KeptForEvent<Reds> reds{*this};
};
