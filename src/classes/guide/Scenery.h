// The pictures and animations behind a tutorial's words. Each kind stays from step to step, until a step gives 0 for it.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "value/value.h"

#include <map>
#include <string>

class Scenery {
public:
    // Adds its layers. `effectFinished` runs when a movement has ended the step.
    Scenery(GroupPtr localGroup, Callback<> effectFinished);

    void createBg(const Value& id);
    void createImg(const Value& images, const Group& frontOf);    // in place of those before; `front`: above that layer
    void createSprite(const Value& sprites);
    void createBigSprite(const Value& animation);    // its end ends the step
    void createSpine(const Value& animation);        // so does this one's, unless it loops or has a `time`
    void createTransitionEffect(const Value& effects);

private:
    using Tagged = std::map<std::string, std::weak_ptr<DisplayObject>>;
    void addImage(const Value& entry);
    DisplayPtr targetOf(const Value& effect);

    const GroupPtr localGroup, bgGroup, imgGroup, spriteGroup, spineGroup, bigSpriteGroup;
    const Callback<> effectFinished;
    Value bgId;
    Tagged tImgTag, tImgContainerTag, tSpineTag;
};
