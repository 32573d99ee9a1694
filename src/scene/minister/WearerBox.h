// Asks which minister is to be dressed.
#pragma once
#include "classes/minister/selectBox/MinisterSelectBox.h"

class WearerBox : public MinisterSelectBox {
public:
    explicit WearerBox(Callback<const Value&> listener);    // hears the minister's record

private:
    Value getMinisterList() const override;
    bool checkMinisterLock(const Value& minister) const override;
    MinisterPartPtr createDetailInfoGroup(const Value& minister) override;
    void choose(const Value& minister);

    const Callback<const Value&> chosen;
};
