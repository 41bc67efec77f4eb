#pragma once

#include "Logic/UI/UICellBase.h"

#include <string>

namespace qelvo {

/// One proclamation: its title, its text and a line below.
class UICellProclamation : public UICellBase {
public:
    UICellProclamation();

    const char* getName() const override { return "cell_proclamation"; }

    void initUI(const std::string& title, const std::string& content);
    /// Stretches the cell over a row of this height.
    void adjustPosition(float height) { titleNode->setPositionY(height); }

    float getTitleFontSize() const;
    float getContentFontSize() const;
    engine::Size getContentDimensions() const;
    float getCellWideth() const { return sprLine->getContentSize().width * sprLine->getScaleX(); }

private:
    UIStyleLabelTTF* lbltitle = nullptr;
    UIStyleLabelTTF* lblcontent = nullptr;
    engine::Node* sprLine = nullptr;
    engine::Node* titleNode = nullptr;
};

} // namespace qelvo
