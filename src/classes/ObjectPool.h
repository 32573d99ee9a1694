// A pool of display objects that are all alike. Each has a key of its own, the configured one with a number. When as many
// are in use as the pool may hold, the one that was handed out first is taken from its holder.
#pragma once
#include "classes/PoolStore.h"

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
