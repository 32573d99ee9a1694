/*
 * Copies the script, then goes through its tables at every depth and replaces the marked texts in
 * place, so the caller's script keeps its "$" names.
 */
#include "classes/guide/scriptTexts.h"

#include "configs/CfgManager.h"

namespace {
void fillTexts(const Value& part) {
    for (const auto& [key, value] : part.fields()) {
        if (value.isTable()) fillTexts(value);
        else if (const std::string name = value.text(); name.starts_with('$'))
            part.set(key, cfgManager().contents("GUIDE")[name.substr(1)]);
    }
}
}

Value withTexts(const Value& script) {
    const Value filled = script.copy();
    fillTexts(filled);
    return filled;
}
