// The codex of an event in which the player wears one figure: it opens at that one, puts on what he chooses, and sells what
// a gift pack of the event brings.
#pragma once
#include "classes/imageGuide/CodexDialog.h"
#include "modules/timed/EventModule.h"
#include "net/OneRequest.h"

class WornFigureCodex : public CodexDialog {
protected:
    // For the constructor of the event's own codex. Figures are sold while the event runs.
    void openAt(
        const Value& wornItemId, const EventModule& event, std::function<bool()> isRunning, CodexOpening look = {});

private:
    virtual void wear(const Value& itemId, Reply done) = 0;
    void selectCharacter(const Value& itemId) override;
    void unlockImageGuide(const Value& pack) override;

    const EventModule* soldBy = nullptr;
    std::function<bool()> isOnSale;
    OneRequest choosing{*group()};
};
