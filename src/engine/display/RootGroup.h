// The group above every scene. Some of its groups stay in front of whatever comes later.
#pragma once
#include "engine/display/Group.h"

class RootGroup : public Group {
public:
    // Whether the bars beside the content area show while the child is here.
    enum class Bars { bySize, shown, unchanged };

    void insert(DisplayPtr child, int position = 0) override { insert(std::move(child), position, Bars::bySize); }
    void insert(DisplayPtr child, int position, Bars bars);

    void addFrontGroup(const GroupPtr& added);    // from the next insert on; the newest is the topmost
    void removeFrontGroup(const GroupPtr& added);

    std::function<void(const DisplayPtr& child, Bars bars)> inserted;    // the screen adapter

private:
    std::vector<std::weak_ptr<Group>> frontList;    // the newest first
};
