// One levy of the throne room: how full its store is, the rounds that are ready, and the buttons that take them and
// bring the next ones sooner.
#pragma once
#include "engine/display/Text.h"
#include "modules/court/throneRoom/ThroneRoomMod.h"
#include "net/OneRequest.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/ProgressBar.h"
#include "ui/widgets/View.h"

class LevyCard : public View {
public:
    LevyCard(Group& scene, TaxKind kind);

private:
    void takeDueRounds();
    void showRounds();
    void showStore();
    void addButtons();
    void collect(bool allRounds);
    void speedUp();
    void showGain(std::int64_t amount);
    Value counter() const { return throneRoomMod().getTaxation()[resourceOf(kind)]; }

    const TaxKind kind;
    std::shared_ptr<Text> roundsText, nextText, storeText;
    std::shared_ptr<ProgressBar> storeBar;
    std::shared_ptr<Button> oneButton, allButton, speedButton;
    OneRequest collecting{*group()};
};
