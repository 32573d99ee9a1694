// The bubble of the map's tips: a portrait, and two lines that write themselves one after the other.
#pragma once
#include "event/EventManager.h"
#include "ui/widgets/PlayText.h"

class TipPanel : public Group {
public:
    TipPanel(int types, std::string transitionTag);

    void showTips(int type, Point at, Callback<> ended);
    void stop();    // the tip that is shown does not end

private:
    DisplayPtr addPortrait(int type);
    void showPet();
    void addBubble(float bubbleWidth);
    void addDecorations(float bubbleWidth);
    std::shared_ptr<PlayText> addLine(const Value& text, Callback<> written);
    void removeLines();
    void open(float bubbleWidth);
    void fadeOut(Callback<> ended);

    const std::string tag;
    const std::shared_ptr<Container> window;    // opens by its width
    std::vector<DisplayPtr> portraits;          // by type
    std::shared_ptr<PlayText> firstLine, secondLine;
    bool hasSeenAnniversary = false;
    Listener onPet{whileAlive([this](Value) { showPet(); })};
};
