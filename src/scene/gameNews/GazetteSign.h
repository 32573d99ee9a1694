// Whether the main scene shows the way to the gazette, and whether with a dot, as the server last told.
#pragma once
#include "modules/Module.h"

class GazetteSign : public Module {
public:
    void ask();
    bool isShown() const { return login.isShown; }
    bool hasNews() const { return login.hasNews; }

private:
    struct Login {
        bool isShown = false, hasNews = false;
    };
    void init() override;

    Login login;
    Listener onShow{[this](const Value&) { login.isShown = true; }};
    Listener onHide{[this](const Value&) { login.isShown = false; }};
    Listener onNews{[this](const Value&) { login.hasNews = true; }};
    Listener onNoNews{[this](const Value&) { login.hasNews = false; }};
};

inline GazetteSign& gazetteSign() { return module<GazetteSign>(); }
