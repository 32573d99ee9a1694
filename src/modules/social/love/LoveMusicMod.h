// The music of a palace: its owners choose it from a catalogue, of which a part has to be unlocked first.
#pragma once
#include "enum/loveCfg.h"
#include "modules/Module.h"

class LoveMusicMod : public Module {
public:
    // Rows of the catalogue
    Value getTcMusicByMusicId(const Value& musicId) const;    // an empty record if there is none
    Value getTcMusic(const Value& group) const;
    Value getTcMusicActivityType() const;    // the groups
    Value getAllLockMusic() const;           // all that the player may play

    // An entry of the catalogue of sounds
    struct Track {
        Value category, index;
    };
    Value getDefaultMusicId() const;
    static Track getDefaultPalaceMusic() { return {"scene", 102}; }
    Value getCurMusicId() const;
    void updateCurMusicId(const Value& musicId);
    Track getCurPalaceMusic() const;
    loveCfg::PALACE_MUSIC_STATUS::Type getMusicStatus(const Value& musicId) const;
    void setPlayPalaceMusic(const Track& track);    // plays it, which counts as a modification

    void requestPalaceUnlockMusic(const Value& musicId, Reply done = {});
    void requestPalaceSetMusic(const Value& musicId, Reply done = {});

    // How many tracks a screen has started, and so has to take back when it closes
    void setModifyMusic() { login.modifications++; }
    int getModifyMusic() const { return login.modifications; }
    void resetModifyMusic() { login.modifications = 0; }
    void setAuditionMusic() { login.auditions++; }
    int getAuditionMusic() const { return login.auditions; }
    void resetAuditionMusic() { login.auditions = 0; }

private:
    struct Login {
        int modifications = 0, auditions = 0;
    };

    void init() override { login = {}; }

    Login login;
};

inline LoveMusicMod& loveMusicMod() { return module<LoveMusicMod>(); }
