// What a tutorial's figure says, and the button that answers it.
#pragma once
#include "ui/PoltUi.h"

class Dialogue : public Group {
public:
    explicit Dialogue(Callback<> answered);    // runs before the dialogue ends its step

    void createDialog(const Value& step);    // {role, content} or {plotCfg}, and {maskAlpha}; without them it hides
    void createBtn(const Value& button);     // while there is one, it ends the step in place of the last line

    void removePlayer();
    void removeButton() { btnGroup->clear(); }

private:
    void addImageButton(const Value& button);
    void addTextButton(const Value& button);
    void finish();

    const Callback<> answered;
    const GroupPtr dialogGroup = add<Group>(), btnGroup = add<Group>();
    DisplayPtr mask;
    std::shared_ptr<StoryPlayer> player;
};
