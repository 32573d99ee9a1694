/*
 * Turns the server's reply about one news into the steps that its dialog plays. The main story
 * comes first, and then the two side stories side by side, where one step holds the contents of
 * both. One flag arranges contents and options alike, so a content stands where its option does. A
 * step names a background when it differs from that of the step before.
 */
#include "modules/player/gameNews/newsStory.h"

#include "engine/display/Colour.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
// RoleType counts from 1, so 2 gives concubine. A type outside 1 to 4 gives a step without
// characters.
Value charactersOf(const Value& entry) {
    static constexpr const char* types[] = {"minister", "concubine", "king", "npc"};
    const std::int64_t type = entry["RoleType"].integer();
    if (type < 1 || type > 4) return Value::table();
    const bool isConcubine = type == 2, isKing = type == 3;
    return Value::list({{{"id", entry["CfgId"]}, {"type", types[type - 1]}, {"sex", isConcubine ? Value(1) : false},
        {"nameStr", isKing ? false : entry["NickName"]}, {"direction", 1}}});
}

Value contentOf(const Value& entry) {
    return {{"strs", Value::list({entry["Text"].text()})}, {"colors", Value::list({Colour::row})}};
}

Value option(const Value& text, int choice) {
    return {{"text", text}, {"scale", 18}, {"color1", Colour::warning}, {"color2", Colour::warning}, {"y", 0},
        {"netActionId", choice}};
}
}

Value newsStory(const Value& reply, bool isSecondOptionFirst) {
    const Value steps = Value::table(), main = reply["MainStoryList"];
    Value background = main[1]["BackgroundId"];    // the dialog opens with it
    const auto add = [&](const Value& entry, const Value& content) {
        const Value step = {{"role", charactersOf(entry)}, {"content", content}};
        // Backgrounds 3, 3 and 5 give a bg on the third step alone. In the side stories the entry
        // of the first one decides.
        if (const Value next = entry["BackgroundId"]; next != background) {
            background = next;
            step.set("bg", getBgImgPath(next));
        }
        steps.push(step);
        return step;
    };
    const auto both = [&](const Value& first, const Value& second) {
        return isSecondOptionFirst ? Value::list({second, first}) : Value::list({first, second});
    };

    for (Value entry : main.items()) add(entry, contentOf(entry));
    const Value one = reply["SideStoryOneList"], two = reply["SideStoryTwoList"];
    const bool hasChoice = reply["ButtonOne"] && reply["ButtonTwo"] && one[1] && two[1];
    for (int at = hasChoice ? 1 : 2; at <= one.size(); at++) {
        const Value step = add(one[at], both(contentOf(one[at]), contentOf(two[at])));
        // The choice goes on the first side step, and each option keeps its number, 1 or 2,
        // whatever its place.
        if (at == 1) step.set("selection", both(option(reply["ButtonOne"], 1), option(reply["ButtonTwo"], 2)));
    }
    return steps;
}

std::string getBgImgPath(const Value& backgroundId) {
    const Value row = findRecord(dataMod().getTcData("TcCrossOfficialGazettePhoto"), {{"Id", backgroundId}});
    return row["Path"].text("assets/unpack/bg/rank_concubine_bg.jpg");
}
