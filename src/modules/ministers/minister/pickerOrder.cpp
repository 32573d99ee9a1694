#include "modules/ministers/minister/pickerOrder.h"

#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"

// An older form is one number for all players. It counts until somebody stores a choice.
Value pickerOrder() {
    const Value saved = archiveMod().getLocalData()["ministerBoxSortType"];
    return saved.isTable() ? saved[roleMod().getRid().text()] : saved;
}

void savePickerOrder(int order) {
    const Value data = archiveMod().getLocalData();
    if (!data["ministerBoxSortType"].isTable()) data.set("ministerBoxSortType", Value::table());
    data["ministerBoxSortType"].set(roleMod().getRid().text(), order);
    archiveMod().save();
}
