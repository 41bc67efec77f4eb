#pragma once

#include "Foundation/Event.h"
#include "Logic/UI/UICellBase.h"

#include <string>

namespace qelvo {

/// A designation's name on its ribbon, as figures and players' cards wear it. 200 × 56 points.
class UICellDesigFigure : public UICellBase {
public:
    Event<> clickedEvent;

    UICellDesigFigure();

    const char* getName() const override { return "cell_designation_figure"; }

    void setProperty(const std::string& name, const std::string& imagePath);

private:
    engine::Sprite* sprBack = nullptr;
    UIStyleLabelTTF* lblDesigName = nullptr;
};

} // namespace qelvo
