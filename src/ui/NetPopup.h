// The box for a network that fails: send again, log in again, or wait for the end of the maintenance.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "enum/NET.h"
#include "value/value.h"

#include <memory>
#include <string>
#include <vector>

class PopupBox;

struct NetError {
    NET::Type kind;
    Callback<> confirm;
    Value code;
    Callback<> cancel = {};    // none: there is no such button
    std::string message = {};
    Value shownCode = code;
};

class NetPopup {
public:
    void show(const NetError& error);
    bool isSessionOver() const;    // a box is open whose only way on is a new login

    const std::vector<NetError>& shownErrors() const { return errors; }    // the newest last

private:
    std::vector<NetError> errors;
    std::weak_ptr<PopupBox> sessionEnd;    // the box that ends the session: a newer one takes its place
};

inline NetPopup& netPopup() { return module<NetPopup>(); }
