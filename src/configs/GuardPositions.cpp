/*
 * Goes from a costume to the minister it belongs to, and from the minister to the file with the
 * positions.
 */
#include "configs/GuardPositions.h"

#include "configs/CfgManager.h"
#include "engine/files.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/session/data/DataMod.h"

// The file is looked for first because many callers may ask about a minister without one; that
// gives none instead of a report of a missing table.
Value GuardPositions::fileOf(const Value& minister) const {
    const std::string name = "ministerEnvset/ministerEnvset_" + minister.text();
    return files::exists(Folder::resources, "configs/" + name + ".json") ? cfgManager()[name] : Value();
}

Value GuardPositions::inCostume(const char* key, const Value& costume) {
    if (!wearers) {
        // What the crown prince and the crown princess wear when nothing was chosen
        wearers = {{-1, SPEC_MINISTER_ID::PRINCE}, {-2, SPEC_MINISTER_ID::PRINCE}};
        // Filled on the first costume asked for; the table's rows join the two negative ids set
        // above.
        for (Value row : dataMod().getTcData("TcCostume").items()) wearers.set(row["CostumeId"], row["CfgId"]);
    }
    Value minister = wearers[costume];
    return minister ? fileOf(minister)[key][costume] : Value();
}
