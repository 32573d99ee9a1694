/*
 * Works out which red dots are lit and shows or hides the badges bound to them. Login, syncs and
 * action replies each start a walk over `tree`, in which `update` asks a node's own test, takes in
 * its children and stores the result with `setDotFlag`. `dots` holds the flag and the badges of
 * each key, and that flag also serves as the answer when a test has none.
 */
#include "modules/player/redDot/RedDotMod.h"

#include "modules/session/behaviourCount/behaviours.h"

#include <algorithm>

void RedDotMod::load() {
    Module::load();
    updateAll(Occasion::login);
}

void RedDotMod::init() {
    dots.clear();
    hear("__login", onLogin);    // the tests ask every feature, so all others come first
    hear("update_red_dot", onEvent);
}

void RedDotMod::insertRedDotGroup(const std::string& key, const DisplayPtr& badge) {
    dots[key].badges.push_back(badge);
    // Setting the flag to what it already is gives the new badge its visibility at once.
    setDotFlag(key, getDotFlag(key));
}

void RedDotMod::removeRedDotGroup(const std::string& key, const DisplayPtr& badge) {
    std::vector<std::weak_ptr<DisplayObject>>& badges = dots[key].badges;
    const auto found = std::ranges::find(badges, badge, [](const auto& one) { return one.lock(); });
    if (found != badges.end()) badges.erase(found);
}

void RedDotMod::setDotFlag(const std::string& key, bool isOn) {
    Dot& dot = dots[key];
    dot.isOn = isOn;
    // Badges are held weakly, so those that are gone or removed from the screen are dropped here,
    // on the way to updating the others.
    std::erase_if(dot.badges, [&](const auto& one) {
        const DisplayPtr badge = one.lock();
        if (!badge || badge->isRemoved()) return true;
        badge->isVisible = isOn;
        return false;
    });
}

bool RedDotMod::getDotFlag(const std::string& key) const {
    // Searched with `find`, so that asking about an unknown key adds no entry; such a dot is off.
    const auto dot = dots.find(key);
    return dot != dots.end() && dot->second.isOn;
}

void RedDotMod::updateRedDotWithActionId(const Value& reply) {
    if (tellsOfBehaviour(reply)) updateAll(Occasion::action, reply);
}

void RedDotMod::syncRedDotFlag(const Value& reply) { updateAll(Occasion::sync, reply); }

void RedDotMod::updateAll(Occasion occasion, const Value& reply) {
    for (const RedDotNode& node : tree) update(node, occasion, reply);
}

bool RedDotMod::update(const RedDotNode& node, Occasion occasion, const Value& reply) {
    // A locked node goes dark and its children aren't visited, so their own flags stay as they
    // were.
    if (node.tests.unlockCheckFunc && !node.tests.unlockCheckFunc()) {
        setDotFlag(node.key, false);
        return false;
    }
    const std::int64_t action = reply["ActionId"].integer();
    // This return also leaves out everything below the node. A parent must therefore list the
    // actions of its children too, or they won't be asked.
    if (occasion == Occasion::action && !std::ranges::count(node.actionIdList, action)) return getDotFlag(node.key);

    bool isOn = ask(node, occasion, reply);
    for (const RedDotNode& child : node.keyList) {
        if (occasion == Occasion::event && !child.haveEventLisenter) continue;
        // A child that a sync doesn't concern isn't tested again, but its kept flag still counts
        // for the parent.
        const bool isConcerned = occasion != Occasion::sync || child.isConcernedBySync(action);
        // `|=` doesn't stop at the first lit child, so the later ones are updated too.
        isOn |= isConcerned ? update(child, occasion, reply) : getDotFlag(child.key);
    }
    setDotFlag(node.key, isOn);
    return isOn;
}

bool RedDotMod::ask(const RedDotNode& node, Occasion occasion, const Value& reply) {
    const RedDotTest& test = node.testOn(occasion);
    // Without a test now, a dot is as it was; but one with others below it follows them.
    if (!test) return occasion != Occasion::login && node.keyList.empty() && getDotFlag(node.key);
    const auto answer = [&](const std::string& key, const Value& index) {
        const std::optional<bool> isOn = test(reply, index);
        // A test may give no answer, which leaves the dot as it was.
        return isOn ? *isOn : getDotFlag(key);
    };
    if (!node.tests.getIndexRange) return answer(node.key, {});
    bool isAnyOn = false;
    for (Value index : node.tests.getIndexRange().items()) {
        // Each index has a dot of its own: key "shop" with index 3 is "shop_3". The node itself is
        // lit if one of them is.
        const std::string key = node.key + "_" + index.text();
        const bool isOn = answer(key, index);
        setDotFlag(key, isOn);
        isAnyOn |= isOn;
    }
    return isAnyOn;
}
