// The end of a marriage: one asks and the other answers, unless the other has stayed away for long.
#pragma once
#include "enum/loveCfg.h"
#include "modules/Module.h"

#include <optional>

class LoveDivorceMod : public Module {
public:
    enum Answer { accept = 1, refuse };

    void askRequestDivorce(const Value& useItem, Reply done);
    void askResponseDivorce(Answer result, Reply done);
    static Value getDivorceItem();    // {type, id, count}
    bool getIsEnoughItem() const;

    struct Tip {
        loveCfg::FEAST_LIFT_TIPS_TYPE::Type kind;
        Value divorceItemCount;
    };
    // With `recordMode` it is the news of what has happened, and none once that was marked as shown; without, it is
    // what the player may do now.
    std::optional<Tip> canCoupleTips(bool recordMode, bool markShown = false) const;
};

inline LoveDivorceMod& loveDivorceMod() { return module<LoveDivorceMod>(); }
