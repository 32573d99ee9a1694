/*
 * Ties a view's listeners and its `closed` hook to the finalizing of its group, so that each way
 * of removing the group ends in one handler.
 */
#include "ui/widgets/View.h"

#include "engine/display/Stage.h"
#include "event/EventManager.h"

View::View(GroupPtr group) : root(std::move(group)) {
    if (!root->parent()) stage().root()->insert(root);
    root->onFinalize(life.whileAlive([this] {
        heard.clear();
        closed();
    }));
}

View::~View() { root->removeSelf(); }

void View::hear(const std::string& event, std::function<void(Value)> run) {
    // The finalizing has already cleared `heard`, so a listener added after it would not be
    // dropped there.
    if (!isOpen()) return;
    auto listener = std::make_shared<Listener>(std::move(run));
    eventManager().addEventListener(event, *listener);
    heard.push_back(std::move(listener));
}
