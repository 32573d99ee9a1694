// Small drawing helpers that every screen shares.
#pragma once
#include "engine/registry.h"

#include <string>
#include <vector>

class UiCommon {
public:
    // A short message above everything; the answer to every refused request is its reason.
    void prompt(const std::string& text) { toasts.push_back(text); }

    const std::vector<std::string>& shownToasts() const { return toasts; }    // since the start, the newest last

private:
    std::vector<std::string> toasts;
};

inline UiCommon& uiCommon() { return module<UiCommon>(); }
