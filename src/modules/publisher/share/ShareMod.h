// Sharing a picture of the game through the publisher's services. The picture has to lie at its place by then.
#pragma once
#include "modules/Module.h"

class ShareMod : public Module {
public:
    std::string getShareImageName() const { return "gameshare.png"; }
    std::string getShareImagePath() const;
    std::string getPreviewImgName() const { return "gamesharepreview.png"; }

    Value getShareServicesList() const;    // records {shareService, shareScene}, for the language and the publisher
    bool getShareBtnVisible() const;

    void shareImgToRetail(const Value& service, Callback<> shared = {}, Callback<> failed = {});
    void shareWithImage(
        const std::string& title, const std::string& desc, Callback<> shared = {}, Callback<> failed = {});
};

inline ShareMod& shareMod() { return module<ShareMod>(); }
