/*
 * Leads through guides step by step. `init` reads the steps into one list per guide id, and
 * `activate` moves along such a list. A step is offered at once if its window exists, otherwise
 * when the window-created event brings a window of its name. `offer` hooks the tap on the target
 * and sends the shared hint window there; the tap then runs through `onStepFinished` back to
 * `activate` with the next index. `current` points into the lists in `guides`, so these must not
 * change while a guide runs.
 */
#include "Logic/UI/Guide/GuideManager.h"

#include "Engine/Controls/Control.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Guide/UIGuideHint.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/MainScreen/UIBasecamp.h"

#include <cstdio>

namespace qelvo {

namespace {

constexpr char hintWindow[] = "guide_hint", hubWindow[] = "uibasecamp";

bool is_main_menu_open() {
    const auto* hub = existing_window<UIBasecamp>(hubWindow);
    return hub && !hub->isMenuFold();
}

} // namespace

/// Hears the taps on a button or a list for as long as it lives, beside their own handlers.
class GuideManager::TapHook : public engine::Counted {
public:
    // Buttons are heard as controls, lists through the touch event of their data source. A target
    // that is neither, or a list with another kind of source, gets no listener at all.
    TapHook(engine::Node& target, const std::function<void()>& onTap)
        : control(dynamic_cast<engine::Control*>(&target)) {
        if (control)
            control->addTarget(
                this, engine::Control::touchUpInside, [onTap](engine::Control*, unsigned) { onTap(); });
        else if (const auto* table = dynamic_cast<engine::TableView*>(&target))
            if (auto* rows = dynamic_cast<UITabViewCtrl*>(table->getDataSource()))
                subscriptions.install(
                    rows->cellTouchHandle, [onTap](engine::TableView*, engine::TableCell*) { onTap(); });
    }

    ~TapHook() override {
        if (control)
            control->removeTarget(this);
    }

private:
    engine::Ref<engine::Control> control;
    Subscriptions subscriptions;
};

GuideManager::GuideManager() = default;
GuideManager::~GuideManager() = default;

void GuideManager::init() {
    // Goes first, since it points into the lists that are freed next.
    current = nullptr;
    guides.clear();
    subscriptions.clear();
    subscriptions.listen(
        client().uiSystem.wndCreatedEvent, [this](engine::Node* node) { onWindowLoaded(node); });

    TabFile table;
    if (!table.open("client/settings/guide/guide.txt")) {
        LOG_LINE(ERROR, LogPlace("GuideManager"), "load guide file failed");
        return;
    }

    static const auto fields = RowFields<GuideInfo>()
                                   .col("guide_id", &GuideInfo::guide_id)
                                   .col("type", &GuideInfo::type)
                                   .col("cell_index", &GuideInfo::cell_index)
                                   .col("name", &GuideInfo::name)
                                   .col("child_tag", &GuideInfo::child_tag)
                                   .col("content", &GuideInfo::content)
                                   .col("lift", &GuideInfo::lift)
                                   .col("main_menu", [](GuideInfo& step, const TabRow& row, unsigned column) {
                                       // A cell with 0 sets the flag too. Only -1, which is also
                                       // the fallback given to `getInt`, leaves it off.
                                       step.main_menu = row.getInt(column, -1) != -1;
                                   });
    read_rows(table, fields, [this](GuideInfo& step) {
        std::vector<GuideInfo>& steps = guides[step.guide_id];
        // The order of the rows is the order of the steps, and rows of different guides may be
        // mixed: the third row with guide_id 7 becomes step 2 of guide 7.
        step.step = static_cast<int>(steps.size());
        steps.push_back(step);
    });
}

void GuideManager::startFromId(int id, std::function<void()> callback) {
    // Set before `activate`, which already calls it when the guide is unknown.
    setOnFinished(std::move(callback));
    activate(id, 0);
    std::printf("guide start from%d\n", id);
}

void GuideManager::activate(int guideId, int step) {
    stopPointing();

    const auto* guide = find_in(guides, guideId);
    if (!guide || step >= std::ssize(*guide)) {
        // Cleared before the callback, so that a guide started from inside the callback is not
        // wiped out again. With three steps, index 3 comes here.
        current = nullptr;
        return call_once(onFinished);
    }
    current = &(*guide)[static_cast<size_t>(step)];
    if (auto* window = existing_window<UIWndBase>(current->name))
        offer(*window);
}

void GuideManager::onWindowLoaded(engine::Node* node) {
    auto* window = dynamic_cast<UIWndBase*>(node);
    if (current && window && window->getWndName() == current->name)
        offer(*window);
}

void GuideManager::offer(UIWndBase& window) {
    engine::Node* target = recursiveChildByTags(&window, current->child_tag);
    // A step without its target, or one that would open a menu already open, is passed over
    // instead of waited for. Several such steps in a row are skipped by the calls nesting through
    // `activate`.
    if (!target || (current->main_menu && is_main_menu_open()))
        return onStepFinished();

    stopPointing(); // at an earlier window of this name
    hook = engine::Ref<TapHook>::adopt(new TapHook(*target, [this] { onStepFinished(); }));

    if (auto* hint = client().uiSystem.getWnd<UIGuideHint>(hintWindow)) {
        // The index must be there before `setTargetNode`, which places the hint by it straight
        // away and also takes the hint out of wherever it hung before.
        hint->setCellIndex(current->cell_index);
        hint->setContent(current->content);
        hint->setLift(static_cast<float>(current->lift));
        hint->show();
        hint->setTargetNode(&window, target);
    }
}

void GuideManager::onStepFinished() {
    activate(current->guide_id, current->step + 1);
}

void GuideManager::stopPointing() {
    hook = nullptr;
    if (auto* hint = existing_window<UIGuideHint>(hintWindow))
        hint->guideHide();
}

} // namespace qelvo
