// The detail panel of a picker that only chooses: the level, and a button that stands for sending the minister.
#pragma once
#include "classes/minister/selectBox/MinisterPart.h"

class Button;
class MinisterSelectBox;

class LevelPanel : public MinisterPart {
public:
    LevelPanel(MinisterSelectBox& picker, const Value& minister);
    void update(const Value& minister) override;

private:
    const MinisterSelectBox& box;
    std::shared_ptr<MinisterLines> level;
    std::shared_ptr<Button> active, gray;
};
