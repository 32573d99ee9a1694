// Who rules, and over how much: the upper edge of the main scene.
#pragma once
#include "engine/display/Text.h"
#include "ui/widgets/View.h"

#include <array>

class StatusBar : public View {
public:
    explicit StatusBar(Group& scene);

private:
    void addRole();
    void addResources();
    void showRole();
    void showResources();

    GroupPtr head;
    std::shared_ptr<Text> nameText, powerText;
    std::array<std::shared_ptr<Text>, 4> amounts;
};
