/*
 * Tests which share services a player is offered and how a picture is shared. The list is looked
 * up in shareServiceConfig by language and then by app and retail id, and the share button is
 * visible if the list has entries. Sharing goes either to the photo album or to the publisher's
 * retailShare, and ends in the caller's success or failure callback.
 */
#include "modules/publisher/share/ShareMod.h"

#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

namespace {
using ShareModTest = ClientTest;
}

TEST_F(ShareModTest, TheServicesAreThoseOfLanguageAndPublisher) {
    // A handle on the live config: clear() and merge() change what shareMod() reads.
    const Value services = cfgManager()["shareServiceConfig"];
    EXPECT_TRUE(shareMod().getShareBtnVisible());
    services.clear();
    services.merge(Value::parse(R"({"cn":{"default":["cn"]}, "zh-cn":{"default":["overseas"]},
        "en":{"default":["all"],"1001_2":["own"],"1001_3":["other"]}, "th-la":{"default":[]}})"));
    struct Case {
        const char* language;
        bool isOverseas;
        const char* services;
    };
    // The player's key is 1001_2, so "own" comes before the default of en. At home zh-cn uses the
    // list of cn, abroad its own. An empty list and a missing language both hide the button.
    for (auto [language, isOverseas, list] : {Case{"en", true, R"(["own"])"}, Case{"zh-cn", true, R"(["overseas"])"},
             Case{"zh-cn", false, R"(["cn"])"}, Case{"th-la", true, "[]"}, Case{"fr-fr", true, "null"}}) {
        switches().LANGUAGE = language;
        switches().ISOVERSEASVS = isOverseas;
        const Value shown = shareMod().getShareServicesList();
        EXPECT_TRUE(same(shown, list)) << language;
        EXPECT_EQ(shareMod().getShareBtnVisible(), shown.size() > 0) << language;
    }
}

TEST_F(ShareModTest, APictureIsSharedOrSaved) {
    std::string done;
    sdkManager().saveImageToPhoto = [&](const std::string& path, Callback<> saved, Callback<>) {
        EXPECT_TRUE(path.ends_with("/gameshare.png"));
        saved();
    };
    // This share reports failure each time, so "failed" must follow the service, scene and title
    // noted here.
    sdkManager().retailShare = [&](const SdkManager::Share& share) {
        done += share.shareService + share.shareScene + share.title + " ";
        EXPECT_EQ(share.shareData, shareMod().getShareImagePath());
        share.onFailed();
    };
    Callback<> shared = [&] { done += "saved "; }, failed = [&] { done += "failed "; };
    // download_img takes the path through the photo album and does not reach retailShare, hence
    // "saved" without a service name.
    shareMod().shareImgToRetail({{"shareService", "download_img"}}, shared, failed);
    shareMod().shareImgToRetail({{"shareService", "board"}, {"shareScene", 2}}, shared, failed);
    shareMod().shareWithImage("Title", "", shared, failed);
    // Without a service or title nothing happens and neither callback runs, so the record ends
    // with the "failed" of the call before.
    shareMod().shareImgToRetail({}, shared, failed);
    EXPECT_EQ(done, "saved board2 failed Title failed ");
}
