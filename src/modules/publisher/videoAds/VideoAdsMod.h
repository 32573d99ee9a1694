// Videos that the player may watch for awards, a few times a day. The server counts them; the publisher brings them, on
// one of two ways.
#pragma once
#include "modules/Module.h"

class VideoAdsMod : public Module {
public:
    virtual void enterVideoAds(Reply entered) = 0;    // before the screen opens
    virtual void showVideoAds() = 0;                  // tells the player if there is none
    virtual void checkAdsPool() {}                    // gets the ads that are missing
    void getVideoAdsAward(Reply awarded);
    void confirmWatchVideo(const std::string& asked, Reply confirmed = {});    // when the player asked for the video

    int getAdsStatus() const;    // of the button, one of VIDEO_ADS_STATUS
    std::int64_t getDailyLimit() const;
    std::int64_t getPauseEnd() const;    // the next video can be watched after this second
    Value getWatchAdsInfo(Key name) const;
    bool checkDateToday(const Value& date) const;
    Value getAwardListWithWatchTimes(int times) const;           // of that video of the day
    virtual bool isSupplied() const { return getInitFlag(); }    // somebody has ads, though none may be ready now
    bool getInitFlag() const { return start == Start::done; }
    bool getDownloadingFlag() const { return start == Start::running; }
    void sendEnterBtnShowBried();

protected:
    void init() override;
    void begin();                      // gets the first ads, once
    virtual void getFirstAds() = 0;    // ends with `haveBegun`
    void haveBegun() { start = Start::done; }
    virtual bool hasAds() const { return true; }
    void requestEntry(Callback<> noted, Reply entered);
    static void monitor(const char* id, const char* name, const Value& more = {});

private:
    void update(const Value& reply);

    enum class Start { none, running, done };
    Start start = Start::none;    // the ads stay for the next player
    Value watched = Value::table();
};

VideoAdsMod& videoAdsMod();
