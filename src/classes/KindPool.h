// A pool of display objects of several kinds, in which a free one serves only for its own. The capacity bounds what is
// made in advance.
#pragma once
#include "classes/PoolStore.h"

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
