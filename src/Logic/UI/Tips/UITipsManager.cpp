/*
 * Reads the explanations from a table and ties them to the controls of windows. init fills the
 * list; registerClickListener later picks the rows of one window, finds each control by its tags
 * and has it show the row's texts while held.
 */
#include "Logic/UI/Tips/UITipsManager.h"

#include "Engine/Controls/Control.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

using engine::Control;

bool UITipsManager::init() {
    static const auto fields = RowFields<TipsInfo>()
                                   .col("ui_id", &TipsInfo::id)
                                   .col("ui_name", &TipsInfo::window)
                                   .col("child_tag", &TipsInfo::tags)
                                   .col("title", &TipsInfo::title)
                                   .col("summary", &TipsInfo::summary)
                                   .col("detail", &TipsInfo::detail);
    TabFile table;
    if (!table.open("client/settings/ui/ui_tips.txt")) {
        LOG_LINE(ERROR, LogPlace("UITipsManager", __LINE__, "loadData"), "load ui tips file failed");
        return false;
    }
    read_rows(table, fields, [this](TipsInfo& info) {
        // -1 is also the id's default, so such rows are left out.
        if (info.id != -1)
            tips.push_back(std::move(info));
    });
    return true;
}

void UITipsManager::registerClickListener(const std::string& window) const {
    UISystem& ui = client().uiSystem;
    for (const TipsInfo& info : tips) {
        if (info.window != window)
            continue;
        // The cast gives null both for a missing node and for one that is no control.
        auto* control = dynamic_cast<Control*>(ui.getNodeByTaglist(window, info.tags));
        if (!control)
            return;
        // The handler keeps its own copy of the row and so doesn't depend on the list.
        explain_while_held(*control, [info] { info.clickInvocate(); });
    }
}

void UITipsManager::TipsInfo::clickInvocate() const {
    show_tips(title, summary, detail);
}

} // namespace qelvo
