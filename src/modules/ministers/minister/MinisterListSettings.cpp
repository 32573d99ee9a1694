/*
 * Keeps the list's settings in the local archive under the player's id, so that several players on
 * one device do not share them.
 */
#include "modules/ministers/minister/MinisterListSettings.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"

Value MinisterListSettings::saved() {
    return archiveMod().getLocalData()["ministerUiSaveCfg"][roleMod().getRid().text()];
}

void MinisterListSettings::save(Key name, const Value& type) {
    // An unchanged choice is not written to the archive again.
    if (saved()[name] == type) return;
    archiveMod().getLocalData().make("ministerUiSaveCfg").make(roleMod().getRid().text()).set(name, type);
    archiveMod().save();
}
