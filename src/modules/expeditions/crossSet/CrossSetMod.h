// The hub of the cross-server events.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CrossSetMod : public Module {
public:
    bool checkCrossSetExistStatus() const { return unbuilt(); }
    bool checkCrossSetRedStatus() const { return unbuilt(); }
    Value getCrossStageOrder() const { return unbuilt(); }
    Value getFirstCrossRank() const { return 0; }    // unbuilt()
    void openCrossSetDialog(Callback<> shown = {}, bool /*sync*/ = false) {
        shown();
        unbuilt();
    }

    // That the player came from the hub, and where it was scrolled to
    void setCrossEnterTag(const Value& /*scrollPosition*/ = {}) { unbuilt(); }
    bool getCrossEnterTag() const { return unbuilt(); }
    void clearCrossEnterTag() { unbuilt(); }
};

inline CrossSetMod& crossSetMod() { return module<CrossSetMod>(); }
