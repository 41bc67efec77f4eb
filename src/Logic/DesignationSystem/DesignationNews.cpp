// DesignationManager's news: tips wait for the end of a fight, and become toasts, marks and banners.

#include "Engine/Director/Director.h"
#include "Engine/Director/Scheduler.h"
#include "Foundation/SharedObject.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Ranks/UIDesignationBar.h"

namespace qelvo {

namespace {

constexpr int bannerFunction = 15;
// The frame times added up in `waited` must exceed this. With frames of 0.5 s the fourth gives
// 2.0, which still waits, and the fifth shows the banner.
constexpr float bannerDelay = 2; // seconds
constexpr size_t longestToast = 31;

// The lookups below return references to it when they find nothing, so it has to be an object that
// lives on, not a temporary.
const DesigTipsInfo noTip;

// Keeps one tip for each key. A later tip takes over the place of the earlier one and replaces it
// whole: after 10 and then 5 experience for one series, the tip says 5, not 15.
template<class Tip> void replace_or_append(std::vector<Tip>& tips, const Tip& tip, int Tip::*key) {
    if (Tip* queued = find_by(tips, tip.*key, key))
        *queued = tip;
    else
        tips.push_back(tip);
}

} // namespace

/// Calls a function in every frame between `resume` and `pause`.
class DesignationObject : public engine::Counted {
public:
    ~DesignationObject() override { pause(); }

    std::function<void(float dt)> onUpdate;

    // showDesigTipsInfo() may ask for this while the timer already runs; the flag makes sure that
    // the scheduler gets the object only once.
    void resume() {
        if (!std::exchange(running, true))
            engine::Director::instance().scheduler().scheduleUpdate(this);
    }
    void pause() {
        if (std::exchange(running, false))
            engine::Director::instance().scheduler().unscheduleUpdate(this);
    }
    void update(float dt) override { onUpdate(dt); }

private:
    bool running = false;
};

DesignationManager::DesignationManager() : checkTimer(make_shared_ccobject<DesignationObject>()) {
    // Set before anything can resume the timer, because update() calls the function without
    // checking that there is one.
    checkTimer->onUpdate = [this](float dt) { checkNewDesigs(dt); };
}

DesignationManager::~DesignationManager() = default;

bool DesignationManager::init(DesignationModule* tables) {
    if (!tables)
        return false;
    module = tables;
    warnings.clear();
    tips.designations.clear();
    checkTimer->pause();
    return true;
}

// Tips

DesigTipsInfo DesignationManager::getDesigTipsInfo(int id) const {
    DesigTipsInfo tip{id, getDesignationSeriesCurLevel(id)};
    return getDesigActiveSpecialIDs(id, tip.specialIds) ? tip : noTip;
}

void DesignationManager::pushDesigTips(const DesigTipsInfo& tip) {
    // A tip must have something to tell: a new title or at least one effect. So a queue that isn't
    // empty means real news, and NotificationDesignationChange relies on that.
    if (tip.id >= 1 && (tip.isNew || !tip.specialIds.empty()))
        replace_or_append(tips.designations, tip, &DesigTipsInfo::id);
}

const DesigTipsInfo& DesignationManager::getDesigTipsInfoByID(int id) const {
    const DesigTipsInfo* queued = find_by(tips.designations, id, &DesigTipsInfo::id);
    return queued ? *queued : noTip;
}

const DesigTipsInfo& DesignationManager::getDesigTipsInfoByIndex(int index) const {
    return index >= 0 && index < getDesigTipsVecSize() ? tips.designations[index] : noTip;
}

void DesignationManager::showDesigTipsInfo() {
    if (tips.designations.empty())
        return;

    // The queue is emptied before the loop, so a tip pushed meanwhile lands in the fresh queue and
    // can't disturb the iteration.
    for (const DesigTipsInfo& tip : std::exchange(tips.designations, {})) {
        if (tip.isNew && tip.id != getEquipedDesigID())
            addNewDesigId(tip.id);
        // Banners come from effects alone. Title 7 with effects 3 and 4 queues {7, 3} and {7, 4};
        // a title that is merely new gets its mark but no banner. A worn title is marked here too
        // if it has gained an effect.
        for (const int specialId : tip.specialIds) {
            if (specialId >= 1) {
                addNewDesigId(tip.id);
                pushNewDesigId({tip.id, specialId});
            }
        }
    }
    // Called even if no banner was queued: the first check then finds the queue empty and pauses
    // the timer again.
    startShowDesigs();
}

void DesignationManager::pushDesigSeriesTips(const DesigSeriesTipInfo& tip) {
    if (tip.series >= 1)
        replace_or_append(tips.series, tip, &DesigSeriesTipInfo::series);
}

void DesignationManager::showDesigSeriesTipsInfo() {
    UISystem& ui = client().uiSystem;
    for (const DesigSeriesTipInfo& tip : std::exchange(tips.series, {})) {
        // Pushing only checks that the number is at least 1, so a series that the tables don't
        // know is sorted out here.
        if (!isValidDesigSeriesType(tip.series))
            continue;
        const std::string name = getDesigSeriesName(tip.series);
        ui.showToast(cut_utf8(text("DESIG_EXP_GET_TIP", name, tip.exp), longestToast));
        // NotificationDesigExp leaves the level at 0 unless it has risen, so plain experience
        // gives one toast and a new level gives two.
        if (tip.newLevel >= 1)
            ui.showToast(cut_utf8(text("DESIG_EXP_LEVEL_TIP", name, tip.newLevel), longestToast));
    }
}

// Banners

void DesignationManager::pushNewDesigId(const Banner& banner) {
    if (!contains(banners, banner))
        banners.push_back(banner);
}

DesignationManager::Banner DesignationManager::popNewDesigId() {
    if (banners.empty())
        return {-1, -1};
    const Banner first = banners.front();
    banners.pop_front();
    return first;
}

void DesignationManager::startShowDesigs() {
    checkTimer->resume();
}

// Runs in each frame while the timer is on. During a fight `waited` goes on growing, so a banner
// that is due appears in the first frame outside the fight scene. After one banner, or if the
// function is locked, the timer stops; what is still queued waits for the next startShowDesigs().
void DesignationManager::checkNewDesigs(float dt) {
    if (!banners.empty() && !client().functionManager.isFunctionLocked(bannerFunction)) {
        waited += dt;
        if (waited <= bannerDelay || is_in_fight_scene())
            return;
        showNewDesigs();
    }
    waited = 0;
    checkTimer->pause();
}

void DesignationManager::showNewDesigs() {
    if (banners.empty())
        return;
    const auto [id, specialId] = popNewDesigId();
    auto* bar = client().uiSystem.getWnd<UIDesignationBar>("designation_bar");
    if (!bar)
        return;

    std::string name, desc;
    getDesigName(id, name);
    getDesigSpecialDesc(id, specialId, desc);
    bar->setDesignationInfo(id);
    bar->setDesc(desc);
    bar->setTitle(name);
    bar->show();
}

} // namespace qelvo
