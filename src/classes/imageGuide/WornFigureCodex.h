// The codex of a feature in which the player wears one figure: it opens at that one, puts on what he chooses, and sells what
// a gift pack brings.
#pragma once
#include "classes/imageGuide/CodexDialog.h"
#include "net/OneRequest.h"
#include "net/Server.h"

class WornFigureCodex : public CodexDialog {
protected:
    // For the constructor of the feature's own codex. The seller is an event's id, or the feature's `ACTIVITY_TYPE`; none
    // sells nothing.
    void openAt(const Value& wornItemId, std::function<Value()> seller, CodexOpening look = {});

private:
    virtual void wear(const Value& itemId, Reply done) = 0;
    void selectCharacter(const Value& itemId) override;
    void unlockImageGuide(const Value& pack) override;

    std::function<Value()> soldBy;
    OneRequest choosing{*group()};
};
