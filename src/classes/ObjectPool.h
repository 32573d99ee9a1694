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

// What both pools do.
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

// Its objects have keys of their own, the configured one with a number. When as many are in use as the pool may hold,
// the one that was handed out first is taken from its holder.
template <class Object> class ObjectPool : public PoolStore<Object> {
    using Store = PoolStore<Object>;
    using Store::cfg, Store::items;

public:
    explicit ObjectPool(PoolCfg<Object> poolCfg) : Store(std::move(poolCfg)) {}

    void prewarm() { prewarm(cfg.capcity); }
    void prewarm(int count) {
        for (count = std::min(count, cfg.capcity); count > 0; count--) Store::makeInAdvance(nextKey());
    }

    // The parameters and the key count only for an object that has to be made.
    PoolItem<Object> get() { return get(cfg.createFunParams); }
    PoolItem<Object> get(const Value& createFunParams, const std::string& key = {}) {
        Store::forgetDestroyed();
        auto found = std::ranges::find(items, false, &PoolItem<Object>::isUsed);
        if (found == items.end() && std::ssize(items) >= cfg.capcity) found = items.begin();
        if (found == items.end()) items.push_back({key.empty() ? nextKey() : key, cfg.createFun(createFunParams)});
        else std::rotate(found, found + 1, items.end());    // in the order in which they were handed out
        return Store::handOut(items.back());
    }
    void put(const std::string& key) {
        Store::forgetDestroyed();
        const auto found = std::ranges::find(items, key, &PoolItem<Object>::key);
        if (found == items.end() || !found->isUsed) return;
        Store::giveBack(*found);
        std::rotate(found, found + 1, items.end());
    }

private:
    std::string nextKey() { return cfg.key + std::to_string(++made); }
    int made = 0;
};

// Its objects are of several kinds, and a free one serves only for its own. The capacity bounds what is made in advance.
template <class Object> class KindPool : public PoolStore<Object> {
    using Store = PoolStore<Object>;
    using Store::cfg, Store::items;

public:
    explicit KindPool(PoolCfg<Object> poolCfg) : Store(std::move(poolCfg)) {}

    void prewarm() { prewarm(cfg.capcity); }
    void prewarm(int count) {    // of the configured kind
        for (count = std::min(count, cfg.capcity); count > 0; count--) Store::makeInAdvance(cfg.key);
    }

    // The parameters count only for an object that has to be made.
    std::shared_ptr<Object> get(const std::string& kind) { return get(kind, cfg.createFunParams); }
    std::shared_ptr<Object> get(const std::string& kind, const Value& createFunParams) {
        Store::forgetDestroyed();
        auto found = std::ranges::find_if(items, [&](const auto& item) { return !item.isUsed && item.key == kind; });
        if (found == items.end()) found = items.insert(found, {kind, cfg.createFun(createFunParams)});
        return Store::handOut(*found).object;
    }
    void put(const std::shared_ptr<Object>& object) {
        const auto found = std::ranges::find(items, object, &PoolItem<Object>::object);
        if (found != items.end()) Store::giveBack(*found);
    }
};
