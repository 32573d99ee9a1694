// Plays a dialogue, line by line, as the player taps on.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "ui/widgets/PlayText.h"
#include "ui/widgets/StackPopup.h"
#include "value/value.h"

struct Story {
    // Lines {role, content}. A role has a `name` and the `kind` of its figure: "minister", "consort", "soldier", else the
    // emperor's. "player" is the player himself, and a consort of his court has her `id`. A content is a text, or a
    // record with it as `text`.
    Value plotCfg;
    Callback<> listener = {};    // at the end
    std::string haveBg = {};     // a picture behind it all
    bool notRemove = false;      // stays when it has ended
    std::string tag = {};        // of its transitions
    float fontSize = 22;
    float width = 950, contentX = -160, yOffset = 0;    // others widen the box, shift its text and lower both
    bool endsByButton = false;                          // of the caller: the last line asks for no tap
};

class StoryPlayer : public Group {
public:
    explicit StoryPlayer(const Story& story);

    void clean() { removeSelf(); }
    void finish();    // as if the player had tapped through it

    bool haveRole = false;      // a figure is shown
    bool roleCanTap = false;    // the figure has come in

private:
    void tapped();
    void show(const Value& line);

    const Story story;
    int next = 1;
    GroupPtr scene;
    std::shared_ptr<PlayText> text;
    DisplayPtr hint;
};

class PoltUi {
public:
    // The caller puts it into a group.
    std::shared_ptr<StoryPlayer> create(const Story& story);
    // Over everything. The back key ends it, too.
    std::shared_ptr<Popup> tell(Story story);
};
inline PoltUi& poltUi() { return module<PoltUi>(); }
