// Where updates lie, and the keys that protect what comes from there. A publisher's build brings them in its settings.
#pragma once
#include "configs/CfgManager.h"
#include "engine/crypto/cipher.h"
#include "runtime/Switches.h"

struct UpdateLogic {
    void setUpdateUrl() const {
        if (const std::string url = settings()["URL"].text(); !url.empty()) switches().UPDATER.URL = url;
    }
    AesKey getYS() const { return {settings()["cys"].text(), settings()["cvs"].text()}; }    // of lists on the device
    // Shared with who makes the server's list.
    std::string digestKey() const { return settings()["digestKey"].text(); }

private:
    static Value settings() { return cfgManager()["updater"]; }
};

inline UpdateLogic& updateLogic() { return module<UpdateLogic>(); }
