// The codex of an event in which the player wears one figure: it opens at that one, and puts on what he chooses.
#pragma once
#include "classes/imageGuide/CodexDialog.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "net/OneRequest.h"

class WornFigureCodex : public CodexDialog {
protected:
    // For the constructor of the event's own codex.
    void openAt(const Value& wornItemId, CodexOpening look = {}) {
        const Value worn = imageGuideMod().getImageGuideByItemId(wornItemId);
        look.wearingCharacterLv = int(worn["CharacterLv"].within(1, 4));
        look.wearingFigureId = worn["FigureId"].integer(1);
        look.wearingItemId = worn["ItemId"];
        init(std::move(look));
        hear("__scene", [this](const Value&) { close(); });
    }

private:
    virtual void wear(const Value& itemId, Reply done) = 0;

    void selectCharacter(const Value& itemId) override {
        if (choosing.isOpen()) return;
        wear(itemId, choosing.answer([this, itemId](const Value&) {
            opening.wearingItemId = itemId;
            eventManager().dispatchEvent("update_image_guide_character");
        }));
    }

    OneRequest choosing{*group()};
};
