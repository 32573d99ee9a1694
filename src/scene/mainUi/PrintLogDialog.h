// Shows a developer the newest lines of the log.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Text.h"

class PrintLogDialog : public Group {
public:
    PrintLogDialog();

private:
    void show();

    std::shared_ptr<Text> text;
};
