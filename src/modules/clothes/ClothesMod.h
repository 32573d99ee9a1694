// The colours of the emperor's clothes.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Picks a role's entry out of a table of colours that the caller passes in.
class ClothesMod : public Module {
public:
    // Without a rid the answer is an empty Value, and colors is not indexed at all.
    static Value getClothColorByRid(const Value& colors, const Value& rid) { return rid ? colors[rid] : Value(); }
    void updateAllColorItemIdList(const Value& /*headId*/, const Value& /*colors*/) { unbuilt(); }
    bool isUnlockNewClothesScene() const { return unbuilt(); }
    bool isShowNewViewGuide() const { return unbuilt(); }
};

inline ClothesMod& clothesMod() { return module<ClothesMod>(); }
