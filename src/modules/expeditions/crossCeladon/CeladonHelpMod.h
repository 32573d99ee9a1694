// Fights and chests that members of the alliance have marked for help.
#pragma once
#include "modules/timed/DailySubject.h"
#include "modules/timed/KeptForEvent.h"

class CeladonHelpMod : public DailySubject {
public:
    CeladonHelpMod();

    // {AlliesMarkList, MyMarkList} by affair class, those that are over in front.
    Value getCrossCeladonMarkData() const { return kept->marks; }
    void cleanCrossCeladonMarkData() { kept.clear(); }

    // With all classes at once a list that comes empty changes nothing; a single class is replaced.
    static constexpr int allClasses = 0;
    void getCrossCeladonAssistList(int affairClass, Reply done = {});
    void getCrossCeladonSelfMarkData(int affairClass, Reply done, Reply failed = {});

private:
    struct Marks {
        Value marks = Value::table();
    };
    void init() override { kept.clear(); }

    KeptForEvent<Marks> kept{*this};
};

inline CeladonHelpMod& celadonHelpMod() { return module<CeladonHelpMod>(); }
