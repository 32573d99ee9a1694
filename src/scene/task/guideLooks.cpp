/*
 * Lists the looks from the TcStoryAppearance table in a box, a row for each, and lets the player
 * put one on. A look is a stage of a shape, so a choice can take two requests, one after the
 * other.
 */
#include "scene/task/guideLooks.h"

#include "modules/rewards/storyTask/StoryTaskMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/page/Page.h"
#include "ui/Face.h"
#include "value/lists.h"

using namespace page;

namespace {
Value looks() { return dataMod().getTcData("TcStoryAppearance"); }

Row lookRow(const Value& look) {
    const Value shape = look["ShapeId"], stage = look["StageId"], highest = storyTaskMod().getlockStage(shape);
    // A function, because it is asked again after the shape was changed, when the stage may be
    // another.
    const auto isNow = [stage] { return isSameId(storyTaskMod().getAiShapeStage().stage, stage); };
    const bool hasShape = isSameId(storyTaskMod().getAiShapeStage().shape, shape), isWorn = hasShape && isNow();
    const auto choose = [=](const Done& done) {
        // If the new shape already comes with the wanted stage, the second request is left out.
        const auto chooseStage = [=](const Value& reply) {
            if (isNow()) done(reply);
            else storyTaskMod().chooseAiStage(stage, done);
        };
        if (hasShape) chooseStage({});
        else storyTaskMod().chooseAiShape(shape, chooseStage);
    };
    // With 2 as the highest stage, stages 1 and 2 are open and 3 is refused. Without a highest
    // stage none is open.
    const bool isOpen = highest && stage.integer() <= highest.integer();
    return {.icon = Icon::picture(faceOfSpeaker({{"name", look["Name"]}, {"kind", "minister"}}).head()),
        .title = look["Name"].text(),
        .actions = {{.label = common(isWorn ? "CHOSEN" : "CHOOSE"),
            .run = choose,
            .style = Action::plain,
            .refusal = isWorn   ? common("IS_CHOSEN")
                       : isOpen ? ""
                                : words("ACHIEVE", "LOOK_LOCKED", {{"{num}", look["UnlockTaskId"]}})}},
        .isMarked = isWorn};
}
}

bool guideLooks::areThere() { return looks().size() > 0; }

void guideLooks::open() {
    openBox(
        {.title = words("ACHIEVE", "LOOKS"), .tabs = {{.show = [](Sheet& sheet) { sheet.rows(looks(), lookRow); }}}});
}
