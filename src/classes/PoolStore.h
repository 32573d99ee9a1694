// Display objects kept for reuse, so that a long list does not build its icons again and again. What is given back is
// hidden and leaves the screen; what was destroyed with its screen leaves the pool. The others go with the pool.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

template <class Object> struct PoolCfg {
    std::function<std::shared_ptr<Object>(const Value& createFunParams)> createFun;
    Value createFunParams = {};
    std::string key = {};
    int capcity = 100;
};

template <class Object> struct PoolItem {
    std::string key;
    std::shared_ptr<Object> object;
    bool isUsed = false;
};

// What `ObjectPool` and `KindPool` have in common.
template <class Object> class PoolStore {
public:
    PoolStore(const PoolStore&) = delete;
    PoolStore& operator=(const PoolStore&) = delete;

    void recycleAll() {
        forgetDestroyed();
        for (auto& item : items) giveBack(item);
    }
    // Destroys all objects, also those in use.
    void clear() {
        recycleAll();
        queueGroup->clear();
        items.clear();
    }

protected:
    using Item = PoolItem<Object>;

    explicit PoolStore(PoolCfg<Object> poolCfg) : cfg(std::move(poolCfg)) { cfg.capcity = std::max(cfg.capcity, 1); }
    ~PoolStore() { clear(); }

    void makeInAdvance(const std::string& key) {
        items.push_back({key, cfg.createFun(cfg.createFunParams), true});
        giveBack(items.back());
    }
    Item& handOut(Item& item) {
        item.isUsed = item.object->isVisible = true;
        return item;
    }
    void giveBack(Item& item) {
        if (!std::exchange(item.isUsed, false)) return;
        item.object->isVisible = false;
        queueGroup->insert(item.object);
    }
    void forgetDestroyed() {
        std::erase_if(items, [](const Item& item) { return item.object->isRemoved(); });
    }

    PoolCfg<Object> cfg;
    std::vector<Item> items;

private:
    GroupPtr queueGroup = std::make_shared<Group>();    // on no screen
};
