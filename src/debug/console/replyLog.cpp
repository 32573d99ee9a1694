/*
 * Writes server replies to the log, on one line or indented, as the setting "oldDataFormat" in the
 * archive's local data says. Flipping it saves the archive at once.
 */
#include "debug/console/replyLog.h"

#include "log/log.h"
#include "modules/session/archive/ArchiveMod.h"

namespace console {
namespace {
std::string indented(const Value& value, const std::string& margin) {
    // Plain values and empty tables end the recursion.
    if (value.size() == 0) return value.json();
    // If the list part is all there is, the keys are left out.
    const bool isList = value.length() == value.size();
    const std::string inner = margin + "  ";
    std::string lines;
    for (const auto& [key, entry] : value.fields()) {
        lines += (lines.empty() ? "\n" : ",\n") + inner;
        lines += (isList ? "" : Value(key.text()).json() + ": ") + indented(entry, inner);
    }
    return (isList ? "[" : "{") + lines + "\n" + margin + (isList ? "]" : "}");
}
}

bool getPrintDataFormat() { return bool(archiveMod().getLocalData()["oldDataFormat"]); }

void flipPrintDataFormat() {
    archiveMod().getLocalData().set("oldDataFormat", !getPrintDataFormat());
    archiveMod().save();
}

void logReply(const Value& reply) { note(getPrintDataFormat() ? reply.json() : indented(reply, "")); }
}
