/*
 * Joins an overlay of flying lines to a setting that ChatMod keeps, and sends messages out as the
 * events for such lines.
 */
#include "scene/chat/FlyingWords.h"

#include "engine/display/Stage.h"
#include "modules/social/chat/ChatMod.h"
#include "scene/chat/lines.h"

namespace chatDialog {
FlyingWords::FlyingWords(Setting keptIn, BarrageLook look, Callback<bool> onSwitch)
    : setting(keptIn), switched(std::move(onSwitch)), overlay([&] {
          // Without a value the method tells the player's choice; with one it keeps it.
          look.switchStatus = (chatMod().*keptIn)({});
          return std::make_shared<Barrages>(std::move(look));
      }()) {}

void FlyingWords::show() const { stage().root()->insert(overlay); }

page::Action FlyingWords::button() const {
    const bool isOn = (chatMod().*setting)({});
    // Holds copies and not `this`, so the action can outlive this object.
    const auto turn = [=, kept = setting, words = overlay, tell = switched] {
        (chatMod().*kept)(!isOn);
        words->setSwitch(!isOn);
        tell(!isOn);
    };
    return {.label = text(isOn ? "STOP_WORDS" : "LET_WORDS_FLY"), .run = turn, .style = page::Action::plain};
}

void letFly(const Value& message) {
    // The worded text goes into a copy, so that `message` keeps its own.
    const Value flying = message.copy();
    flying.set("Text", wordsOf(flying));
    eventManager().dispatchEvent(
        message["Ext"]["CheerCfgId"] ? "show_a_special_barrage_Msg" : "show_a_barrage_Msg", flying);
}
}
