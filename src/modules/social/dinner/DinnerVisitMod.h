// During a banquet a guest may call on the palaces of the host's harem, for points. What was visited is in the room.
#pragma once
#include "modules/Module.h"

class DinnerVisitMod : public Module {
public:
    void getDinnerHaremInfo(const Value& dinnerId, Reply done, Callback<> failed = {});
    void visitDinnerHarem(const Value& dinnerId, const Value& palaceId, Reply done);

    enum class State { empty, open, visited, overLimit };
    static State getVisitPalaceState(const Value& palaceId);    // of the harem map that was fetched last
    static Value getMaxVisitNum();                              // none: no limit is known
    static std::int64_t getVisitPoint();
};

inline DinnerVisitMod& dinnerVisitMod() { return module<DinnerVisitMod>(); }
