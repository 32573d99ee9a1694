// The chosen consort before her palace, with her name and what she is good at. Its place is its middle.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "value/value.h"

class ConcubineFigure : public Group {
public:
    static constexpr Size frame{528, 250};

    ConcubineFigure();

    void setImg(const Value& concubineId);
    void showMaid(const Value& maid);    // beside her, also when she is chosen again
    void showChat();                     // she says thanks

private:
    std::shared_ptr<Image> background;
    GroupPtr people, maidLayer, bubble;
    Value shownId, maids = Value::table();    // by consort
};
