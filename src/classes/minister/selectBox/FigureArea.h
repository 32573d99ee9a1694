// The chosen minister in full size, with his name and what distinguishes him.
#pragma once
#include "classes/minister/selectBox/MinisterPart.h"
#include "ui/Figure.h"

class FigureArea : public MinisterPart {
public:
    void update(const Value& minister) override;

private:
    void addFigure(const Value& minister);
    void addName(const Value& id);
    void addMarks(const Value& minister);

    Value shownId;
    DisplayPtr view;
    GroupPtr shown;
};
