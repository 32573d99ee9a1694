// The entrances to the events that are on: in columns at both sides of the main scene, from the edges inwards.
#pragma once
#include "scene/placeMap/Entrance.h"
#include "ui/widgets/View.h"
#include "ui/widgets/myWidget.h"

class EventButtons : public View {
public:
    EventButtons(Group& scene, const std::vector<EventEntrance>& entrances);

private:
    void show();

    struct Row {
        const EventEntrance& entrance;
        std::shared_ptr<Button> button;
    };
    std::vector<Row> rows;
};
