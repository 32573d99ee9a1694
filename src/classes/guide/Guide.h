// A tutorial that runs above every screen: it shows a step, waits for a tap, an event or a reply, and goes on.
#pragma once
#include "classes/guide/script.h"
#include "engine/Callback.h"
#include "event/EventManager.h"
#include "ui/widgets/View.h"

#include <optional>

struct Tutorial {
    Value guideCfgs;    // the script; it runs from the current id on, for as long as there is a next one
    std::function<Value()> getCurGuideId = {};
    // Stores a step's `updateId`. After `refused` the tutorial goes without its end listener, and is offered again.
    std::function<void(const Value& updateId, Callback<> saved, Callback<> refused)> updateNewbieGuide = {};
    GuideAction addSkipBtn = {};    // for a way out of its own, once it has begun
};

class GuideLayers;

class Guide : public View {
public:
    // Null, and no listener runs, if the script has nothing for the current id or another tutorial runs.
    static std::shared_ptr<Guide> start(
        const Tutorial& tutorial, Callback<> endListener = {}, const GuideAction& startListener = {});

    Guide(Tutorial tutorial, Callback<> endListener);
    ~Guide() override;

    void clean();    // ends it at once; `close` does the same without the end listener

    // For a skip: after the first nothing ends the step but one of the other two, whatever it waited for.
    void stopWaiting();
    void skipTo(int stepBefore);
    void skipConfiguration(const Value& updateId);
    bool isSaving() const { return saving; }

private:
    void closed() override;

    void create(std::int64_t id);
    void runStep();
    void awaitEnd(const Value& actionId);
    void awaitShow(const Value& event);
    void showStep();
    void endStep();
    void save(const Value& updateId, const Callback<>& then);

    const Tutorial tutorial;
    Callback<> endListener;
    const std::unique_ptr<GuideLayers> layers;

    std::int64_t guideId = 0;
    int index = 0;    // of the step in its configuration
    Value step;
    bool saving = false;
    std::optional<Listener> onShow, onEnd;
    Timer::Handle showTimer;
};
