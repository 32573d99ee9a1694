// The red dots: where something waits for the player. Their tree is looked through after every login, reply and sync, as
// far as it is concerned, and the badges on the screen follow.
#pragma once
#include "engine/display/DisplayObject.h"
#include "modules/Module.h"
#include "modules/player/redDot/RedDotNode.h"

#include <unordered_map>

class RedDotMod : public Module {
public:
    void load();

    // The badge is seen while the dot is on, until it is removed from the screen or a player logs in.
    void insertRedDotGroup(const std::string& key, const DisplayPtr& badge);
    void removeRedDotGroup(const std::string& key, const DisplayPtr& badge);
    void setDotFlag(const std::string& key, bool isOn);
    bool getDotFlag(const std::string& key) const;

    void updateRedDotWithActionId(const Value& reply);    // after every reply
    void syncRedDotFlag(const Value& reply);              // after every sync

private:
    struct Dot {
        bool isOn = false;
        std::vector<std::weak_ptr<DisplayObject>> badges;
    };

    void init() override;
    void updateAll(Occasion occasion, const Value& reply = {});
    bool update(const RedDotNode& node, Occasion occasion, const Value& reply);
    bool ask(const RedDotNode& node, Occasion occasion, const Value& reply);

    const std::vector<RedDotNode> tree = redDotTree();
    std::unordered_map<std::string, Dot> dots;
    Listener onLogin{[this](Value) { updateAll(Occasion::login); }};
    Listener onEvent{[this](Value event) {
        for (const RedDotNode& node : tree)
            if (event["key"] == node.key) update(node, Occasion::event, {});
    }};
};

inline RedDotMod& redDotMod() { return module<RedDotMod>(); }
