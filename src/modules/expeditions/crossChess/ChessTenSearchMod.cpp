/*
 * Runs the ten search and looks after the three choices that settle its affairs. The choices live
 * in one shared options table, which is filled from the device by resetTenOperation, changed by
 * setTenSelect and sent by reqGetTheAutomaticOption. They are kept on the device once the server
 * has replied, and isChanged tells whether the live table has moved on since.
 */
#include "modules/expeditions/crossChess/ChessTenSearchMod.h"

#include "modules/expeditions/crossChess/tables.h"
#include "tools/firstOf.h"

#include <algorithm>

void ChessTenSearchMod::crossChessTenSearch(Reply done) {
    // Regained power is credited first, then the count is capped: power 7 searches 7 times, power
    // 25 searches 10 times.
    const std::int64_t count = std::min(crossChessMod().getChessSearchPower(), crossChess::getTenExpend());
    if (!checkeAskActivityOpenAction()) return;
    send(16583, onFloor({{"SearchCount", count}}), [done](const Value& reply) {
        crossChessMod().applyChessReply(reply, true);
        tell("cross_chess_click_ten_even_btn", true);
        telling("cross_chess_search", done)(reply);
    });
}

Value ChessTenSearchMod::resetTenOperation() {
    const Value saved = getActivityChessLocalData();
    *state = {.options = {{"isOpenTen", bool(saved["isOpenTen"])}}};
    // Writing through options() changes the state, because the returned Value shares its table. A
    // choice that was not kept becomes 0.
    for (const char* slot : slots) options().set(slot, saved[slot].integer());
    return options();
}

void ChessTenSearchMod::setTenSelect(int slot, const Value& choice) {
    if (slot >= 1 && slot <= std::ssize(slots)) options().set(slots[slot - 1], choice);
    state->isChanged = true;
}

bool ChessTenSearchMod::openTenBtnEstimate() const {
    return std::ranges::all_of(slots, [this](const char* slot) { return options()[slot].integer() > 0; });
}

std::string ChessTenSearchMod::transitionData() const {
    constexpr int sentAsNone = 3;
    const Value setting = Value::record({});
    // Slots go out under the keys 1 to 3, and a choice of 3 or more goes out as 0: choices 1, 3, 2
    // become 1, 0, 2.
    for (int slot = 1; slot <= std::ssize(slots); slot++)
        if (const Value choice = options()[slots[slot - 1]])
            setting.set(std::to_string(slot), choice.integer() >= sentAsNone ? Value(0) : choice);
    return setting.json();
}

void ChessTenSearchMod::reqGetTheAutomaticOption(Reply done) {
    // The copy fixes what was sent, since the player may choose again before the reply comes.
    send(
        16582, {{"OperationAutoSetting", transitionData()}}, [this, sent = options().copy(), done](const Value& reply) {
            for (const Value& record : {sent, options()}) record.set("isOpenTen", true);
            setActivityChessLocalData(sent);
            // Must follow the keeping, which clears the mark. Both records got isOpenTen above, so
            // only a choice made meanwhile can leave them different.
            state->isChanged = !sent.sameContent(options());
            done(reply);
        });
}

void ChessTenSearchMod::saveTenOpenAndClose(bool isOpen) {
    options().set("isOpenTen", isOpen);
    setActivityChessLocalData(options());
}

void ChessTenSearchMod::setActivityChessLocalData(const Value& value, Key key) {
    marks("ChessTen").set(key, firstOf({value, true}));
    state->isChanged = false;
}

Value ChessTenSearchMod::getActivityChessLocalData(Key key) const {
    const Value saved = marks("ChessTen").get(key);
    return saved ? saved : Value(false);
}
