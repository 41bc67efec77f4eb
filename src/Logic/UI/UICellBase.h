#pragma once

#include "Engine/Controls/TableView.h"
#include "Logic/UI/UIBase.h"

namespace qelvo {

struct VipDisplayData;

/// A row of a table, described by the layout file of its name.
class UICellBase : public engine::TableCell, public UIBase {
public:
    /// Of its layout file in client/ui/ctrl, such as "cell_pet_common".
    virtual const char* getName() const = 0;
    /// A new cell from the same layout file; nothing of this one's state goes along.
    engine::Counted* clone() const override;

    /// The player has tapped the cell.
    virtual void onTouched() {}
    virtual void setVipDisplayData(const VipDisplayData&) {}

    void onNodeLoaded(engine::Node* node, engine::NodeLoader* loader) override;
};

} // namespace qelvo
