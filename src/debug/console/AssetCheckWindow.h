// Lets a developer choose kinds of cosmetics, checks their files, and writes a report into the temporary folder.
#pragma once
#include "debug/console/assetPasses.h"
#include "ui/widgets/View.h"

class CheckGroup;
class Text;

namespace console {
class AssetCheckWindow : public View {
public:
    explicit AssetCheckWindow(bool fast);

    void check();    // unless a run is in progress

private:
    void addButtons();
    void run(const AssetPass& pass);
    void finish();

    const bool isFast;
    std::vector<std::shared_ptr<CheckGroup>> boxes;    // by kind
    std::shared_ptr<Text> title, phase, progress;
    std::optional<AssetCheck> running;
};
}
