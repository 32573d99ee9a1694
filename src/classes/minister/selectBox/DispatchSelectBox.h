// The picker of screens that send ministers out to fight. Set the callbacks before `createBox`.
#pragma once
#include "classes/minister/selectBox/MinisterSelectBox.h"

class DispatchSelectBox : public MinisterSelectBox {
public:
    Callback<const Value&> dispatchMinister = {};    // hears his id; the picker closes then
    // Makes him ready again, and calls `restored` once he is.
    Callback<const Value&, Callback<>> recoverMinister = {};
    std::function<bool(const Value& ministerId)> canDispatch = [](const Value&) { return true; };
    std::function<bool(const Value& ministerId)> canRecover = [](const Value&) { return true; };

    // More about him in the detail panel, whose lower edge's middle is its place.
    virtual MinisterPartPtr createSpecialInfo(const Value& /*minister*/) { return std::make_shared<MinisterPart>(); }

    bool checkMinisterLock(const Value& minister) const override { return !canDispatch(minister["Id"]); }
    MinisterPartPtr createIconInfo(const Value& minister) override;
    MinisterPartPtr createDetailInfoGroup(const Value& minister) override;
    void recover(const Value& ministerId);    // as the button does
};
