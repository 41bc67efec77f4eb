#pragma once

#include "Logic/Managers/Pets/Sacrifices.h"
#include "Logic/UI/Wnd/Pets/Growth/GrowthPage.h"
#include "Logic/UI/Wnd/Pets/Growth/PetEvolveTableView.h"

namespace qelvo::engine {
class ParticleSystem;
} // namespace qelvo::engine

namespace qelvo {

class NpcFigure;

/// A growth page on which a pet turns into another: evolving and fostering. The selected pet and what it
/// would become stand face to face over the sacrifices that it takes; a tap on any of them opens its details.
class ChangePage : public GrowthPage {
public:
    void onLoaded() override;
    void onEnter() override;
    void onTouchEnded(engine::Touch& touch) override;

protected:
    /// One of the two places on the stage. The page binds the nodes.
    struct Place {
        int tag; // of its figure
        engine::Node* node = nullptr;
        engine::LabelTTF* label = nullptr; // kept in front of the figure
        std::shared_ptr<Npc> pet = {};
    };

    ChangePage(Page own, PetEvolveTableView::Rules rules, int targetTag, int nextTag);

    /// Shows what the page has of its own about `target` and `next`, either of which may have no pet.
    virtual void showSelection() = 0;
    void showSacrifices(Sacrifices found);
    /// False, with a toast, when the sacrifices aren't all there.
    bool checkSacrifices() const;

    /// No pet takes the place of a chosen one that has gone: whoever taps the button once more after a lost
    /// reply would spend that one, too.
    void refreshList() override;
    void keepUp() override { rows.refresh(true); }
    /// The same, but the first pet is chosen where none is.
    void refreshAndChoose();
    /// After the celebration. No pet is chosen then: whoever still taps the button would spend that one, too.
    void beginAnew();

    /// The target's spirit flies over to its next form. `onArrival` runs as it gets there.
    void playEvolveEffect(std::function<void()> onArrival);
    NpcFigure* figureAt(const Place& place) const;

    void onHide() override;
    void onLockChanged() override;

    UITableView* tableView = nullptr;
    UIControlButton* changeButton = nullptr;
    engine::Node* stage = nullptr;
    engine::Node* needArea = nullptr;
    Place target, next;

    PetEvolveTableView rows;
    Sacrifices sacrifices;

private:
    void refreshSelection();
    void stand(Place& place, std::shared_ptr<Npc> pet, bool faceLeft);
    bool checkClickPosInNpcFigure(const Place& place, engine::Point world) const;
    /// Opens the details of both pets on the stage, of either page: 0 is the target, 1 its next form.
    void showFosterPetDetail(int index) const;
    void showPetsDetail(int index) const;
    void clean();

    engine::Node* layerSacrifice[Sacrifices::mostNeeds] = {};
    engine::Sprite* sprIcon[Sacrifices::mostNeeds] = {};
    engine::LabelTTF* labNeed[Sacrifices::mostNeeds] = {};
    engine::LabelTTF* labSacrificeLevel[Sacrifices::mostNeeds] = {};

    // While a pet changes.
    std::shared_ptr<engine::ParticleSystem> spirit;
    engine::Ref<engine::Node> flash;
};

} // namespace qelvo
