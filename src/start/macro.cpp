/*
 * Copies settings from `macro.json` into the shared switches through tables that pair a key of the
 * file with a member, then sets the switches that follow from them. A key that is in no table has
 * no effect here, so a new switch needs its row.
 */
#include "start/macro.h"

#include "engine/Window.h"
#include "engine/device.h"
#include "engine/jsonFile.h"
#include "runtime/Switches.h"

#include <array>
#include <utility>

namespace {
template <class Record, class Type> using Named = std::pair<const char*, Type Record::*>;

constexpr std::array<Named<Switches, bool>, 5> flags{{{"BUILDVER", &Switches::BUILDVER}, {"GM", &Switches::GM},
    {"NEW_SDK", &Switches::NEW_SDK}, {"OUT_TEST", &Switches::OUT_TEST}, {"ISOVERSEASVS", &Switches::ISOVERSEASVS}}};
constexpr std::array<Named<Switches, std::string>, 4> texts{
    {{"LANGUAGE", &Switches::LANGUAGE}, {"ASSEMBLE_PACKAGE", &Switches::ASSEMBLE_PACKAGE},
        {"VERSION", &Switches::VERSION}, {"SHOWVERSION", &Switches::SHOWVERSION}}};
constexpr std::array<Named<DebugSwitches, bool>, 6> debugFlags{
    {{"SHOW_GIT_BRANCH", &DebugSwitches::SHOW_GIT_BRANCH}, {"BUILD_DEBUG", &DebugSwitches::BUILD_DEBUG},
        {"CHECK_VALIDATION", &DebugSwitches::CHECK_VALIDATION}, {"USE_BACK_BTN", &DebugSwitches::USE_BACK_BTN},
        {"USE_GAME_CONTENT_SWITCH", &DebugSwitches::USE_GAME_CONTENT_SWITCH},
        {"IMGS_DETECTION_SWITCH", &DebugSwitches::IMGS_DETECTION_SWITCH}}};

// A name that is absent keeps what the record already holds. A stored false is a value and is
// written, hence the test for none and not for truth.
template <class Record, std::size_t count>
void take(const Value& given, Record& record, const std::array<Named<Record, bool>, count>& names) {
    for (const auto& [name, flag] : names)
        if (const Value set = given[name]; !set.isNone()) record.*flag = bool(set);
}

// More than twice as long as wide. On a desktop, where phones are tried out, the window's shape decides alone.
bool isTallScreen() {
    const int width = window().pixelWidth(), height = window().pixelHeight();
    // The longer side is compared with the shorter, so turning the screen changes nothing: 2340 by
    // 1080 is tall (the limit is 2268), 2160 by 1080 is not.
    return devicePlatform() != "Android" && float(std::max(width, height)) > 2.1f * float(std::min(width, height));
}
}

void setSwitches() {
    Switches& all = switches();
    const Value given = readJson(Folder::resources, "macro.json");
    take(given, all, flags);
    take(given["DEBUG_CFG"], all.DEBUG_CFG, debugFlags);
    for (const auto& [name, text] : texts)
        if (given[name]) all.*text = given[name].text();
    // Stands after the reading of the file, so that in such a build these values win over its
    // DEBUG_CFG.
    if (all.BUILDVER) {
        all.LAZY_LOAD = true;
        all.DEBUG_CFG.USE_BACK_BTN = all.DEBUG_CFG.USE_GAME_CONTENT_SWITCH = false;
    }
    if (all.OUT_TEST) all.UPDATER.VERSION += "-test";
    all.IS_IPHONEX = isTallScreen();
}
