// What the screens of a palace note for one another. None of it has a rule.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

// Passes small pieces of state between the palace's screens: one screen sets a value, another
// reads it back, and nothing is checked, announced or sent. The values sit in two places that
// differ in how long they last. `login` is replaced with its defaults in init, while `kept` is
// left to KeptForRole and is not touched there, so a new value belongs in one or the other by
// whether it may outlive init.
class PalaceView : public Module {
public:
    void setPalaceShotMode(bool isOn) { kept->isShot = isOn; }
    bool isPalaceShot() const { return kept->isShot; }
    // A call without arguments stores 1136 by 640. Before the first call the size is none.
    void setPalaceShotData(const Value& size = {{"width", 1136}, {"height", 640}}) { kept->shotSize = size; }
    Value getPalaceShotData() const { return kept->shotSize; }
    void setIsInRank(bool cameFromRank) { kept->isInRank = cameFromRank; }
    bool getIsInRank() const { return kept->isInRank; }
    void setBackOwnPalace(bool goesBack) { kept->goesBack = goesBack; }
    bool getBackOwnPalace() const { return kept->goesBack; }
    void setOutPalaceStatus(const Value& status) { kept->leaving = status; }
    Value getOutPalaceStatus() const { return kept->leaving; }
    void setPalaceBoxOpenStatus(const Value& status) { kept->openBox = status; }
    Value getPalaceBoxOpenStatus() const { return kept->openBox; }
    void setPalaceLvUpStatus(const Value& status) { kept->levelUp = status; }
    Value getPalaceLvUpStatus() const { return kept->levelUp; }
    void setPalaceLayoutUpdateStatus(const Value& status) { kept->layoutChange = status; }
    Value getPalaceLayoutUpdateStatus() const { return kept->layoutChange; }
    // What the player has arranged and not yet saved, with the palace's id
    void setUnsavedLayout(const Value& layout) { kept->unsaved = layout; }
    Value getUnsavedLayout() const { return kept->unsaved; }
    void setPlaceMusicFurnitureStatus(const Value& status) { kept->musicFurniture = status; }
    Value getPlaceMusicFurnitureStatus() const { return kept->musicFurniture; }

    void setCurrentEnterPalacePath(int path) { login.path = path; }
    int getCurrentEnterPalacePath() const { return login.path; }
    void setCurrentPanel(Key name, const Value& value) { login.panels.set(name, value); }
    // A panel that was not set, or was set to something that counts as false, reads as false and
    // not as none, so callers get a definite answer.
    Value getCurrentPanel(Key name) const { return login.panels[name] ? login.panels[name] : Value(false); }

private:
    struct Kept {
        // The flags start as false; the values below start as none until a screen sets them.
        bool isShot = false, isInRank = false, goesBack = false;
        Value shotSize, leaving, openBox, levelUp, layoutChange, unsaved, musicFurniture;
    };
    struct Login {
        // Stays 0 until a screen sets the path, and returns to 0 with init.
        int path = 0;
        Value panels = Value::table();
    };

    void init() override { login = {}; }

    KeptForRole<Kept> kept;
    Login login;
};

inline PalaceView& palaceView() { return module<PalaceView>(); }
