// The way from the hub to the boss. It pops in, and beats while the boss can be attacked.
#pragma once
#include "ui/widgets/Button.h"

namespace reusable {
struct HubTheme;

class EnterButton : public Group {
public:
    EnterButton(const HubTheme& theme, Callback<> pressed);

    void popIn();
    void lightUp();
    void showBadge(bool isLit) { button->setBadge(isLit ? -1 : 0); }

private:
    GroupPtr beating;
    DisplayPtr light;
    std::shared_ptr<Button> button;
};
}
