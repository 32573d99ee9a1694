// A tutorial's words without a speaker: a plain line, or a text that writes itself on black and waits for a tap.
#pragma once
#include "ui/widgets/PlayText.h"
#include "value/value.h"

class GuideTips : public Group {
public:
    void createTips(const Value& tips);    // for its step alone

private:
    void addPlain(const Value& tips);
    void addWritten(const Value& tips);
    void addBackdrop(const Value& tips);
    void tapped();

    std::shared_ptr<PlayText> tipsPlayText;
    bool hasFadedIn = false;
};
