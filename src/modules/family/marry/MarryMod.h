// What the marriage hall asks for when it opens. The answers go to whoever listens to the server's replies.
#pragma once
#include "modules/Module.h"

class MarryMod : public Module {
public:
    void getGroomData(Callback<> done = {}) { ask(13701, done); }
    void getOwnSeek(Callback<> done = {}) { ask(13702, done); }
    void getSeekList(Callback<> done = {}) { ask(13702, done); }

private:
    void ask(int action, const Callback<>& done) {
        send(action, {}, [=](const Value&) { done(); });
    }
};

inline MarryMod& marryMod() { return module<MarryMod>(); }
