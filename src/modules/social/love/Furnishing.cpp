/*
 * Runs one session of furnishing the palace, on a working copy of the room. `isHeld` says that the
 * server has confirmed the editing: each request clears it or finds it cleared, and the answer
 * sets it. eachSecond renews that hold, and a save without one asks for it first.
 */
#include "modules/social/love/Furnishing.h"

#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LovePalaceRequestMod.h"
#include "modules/social/love/PalaceView.h"

namespace love {
Room roomOfPalace() {
    Room room(
        lovePalaceMod().getPalaceSizeUnit(), loveFurnitureMod().getFurnitureTable(), loveFurnitureMod().ofPalace());
    room.furnish(lovePalaceMod().getLayout().getPlaceFurniture());
    return room;
}

// `before` is taken ahead of the unsaved layout, so it shows the room as it was saved. An unsaved
// layout of another palace is left out.
Furnishing::Furnishing() : room(roomOfPalace()), before(room.layout()) {
    const Value unsaved = palaceView().getUnsavedLayout();
    if (isSameId(unsaved["PalaceId"], lovePalaceMod().getShowPalaceId())) room.furnish(unsaved["PalaceMap"]);
}

void Furnishing::keep() const {
    palaceView().setUnsavedLayout({{"PalaceId", lovePalaceMod().getShowPalaceId()}, {"PalaceMap", room.layout()}});
}

void Furnishing::end() {
    palaceView().setUnsavedLayout({});
    lovePalaceRequestMod().requestEditPalaceOff();
}

void Furnishing::eachSecond() {
    constexpr int interval = 30;
    // Acts at seconds 30, 60 and so on. A turn that meets an open request is skipped until the
    // next multiple.
    if (++seconds % interval != 0 || staying.isOpen() || saving.isOpen()) return;
    const auto held = staying.answer([this](const Value&) { isHeld = true; });
    std::exchange(isHeld, false) ? lovePalaceRequestMod().requestRefreshEditTime(held)
                                 : lovePalaceRequestMod().requestEditPalace(held);
}

// The server may have ended the editing by now. Then it has to begin anew before anything can be saved.
void Furnishing::save(Callback<> saved) {
    if (saving.isOpen()) return;
    // A request to hold that is still open went out ahead of this save, so it is enough.
    if (isHeld || staying.isOpen()) return send(saved);
    lovePalaceRequestMod().requestEditPalace(saving.answer([this, saved](const Value&) { send(saved); }));
}

void Furnishing::send(const Callback<>& saved) {
    isHeld = false;
    lovePalaceRequestMod().requestSavePalaceEditData(
        {{"PalaceMap", room.layout()}}, saving.answer([this, saved](const Value&) {
            isHeld = true;
            saved();
        }));
}
}
