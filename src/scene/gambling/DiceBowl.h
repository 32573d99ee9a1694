// A throw as the player sees it: six dice tumble into the bowl, and once they rest it is told what they bring.
#pragma once
#include "engine/display/Image.h"
#include "ui/widgets/View.h"

#include <vector>

class DiceBowl : public View {
public:
    struct Throw {
        Value faces;
        int counting = 0;    // the first so many make up the figure
        std::string name, text;
        Value awards = {};
    };
    explicit DiceBowl(Throw result);

private:
    void roll(double ms);
    void rest();
    void showAwards();

    const Throw thrown;
    std::vector<std::shared_ptr<Image>> dice;
    double passed = 0;    // ms
    bool isResting = false;
};
