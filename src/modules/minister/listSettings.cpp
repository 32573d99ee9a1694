/*
 * Keeps the minister list's settings in the local archive under the role's id, so that roles do
 * not share them; unchanged settings are not written.
 */
#include "modules/archive/ArchiveMod.h"
#include "modules/minister/MinisterListSettings.h"
#include "modules/role/RoleMod.h"

Value MinisterListSettings::saved() {
    return archiveMod().getLocalData()["ministerUiSaveCfg"][roleMod().getRid().text()];
}

void MinisterListSettings::save(Key name, const Value& type) {
    if (saved()[name] == type) return;
    archiveMod().getLocalData().make("ministerUiSaveCfg").make(roleMod().getRid().text()).set(name, type);
    archiveMod().save();
}
