// The barbecue, from the room where the cooks gather to the awards. It lies over the palace.
#pragma once
#include "modules/social/barbecue/PlayedGame.h"
#include "scene/page/Page.h"
#include "ui/widgets/View.h"

namespace barbecue {
class WaitingRoom;
class GrillField;

class BarbecueView : public View {
public:
    explicit BarbecueView(const Value& entered);    // the reply to whoever came in

private:
    void pass(double ms);
    void showStage();
    void leave();
    void quit();
    void settle();
    void showResult(const Value& paid);
    void tellOfLoss();
    void closed() override;

    PlayedGame game;
    GroupPtr table;
    std::shared_ptr<WaitingRoom> room;
    std::shared_ptr<GrillField> field;
    page::Handle leaving;    // the question
    bool isSettling = false, isEnding = false;
    OneRequest settling{*group()};
};
}
