#pragma once

#include "Logic/Incident/IncidentContainerLayer.h"
#include "Logic/Incident/IncidentShowBase.h"

#include <memory>

namespace qelvo {

class MMEDisplayBaseNode;
struct IncidentDisplayActionSetting;

/// Puts a figure on one of the maps. A tap on it ends the step with 1, the end of its own show with 0.
class IncidentStepDisplay : public IncidentShowBase {
public:
    ~IncidentStepDisplay() override;

    void setupIncidentStep(int incident, const IncidentStepSetting& step) override;
    void remove() override;
    /// The figure waits off stage, and goes on where it was.
    void inactivate() override;
    void activate() override;
    void onAwardReceived(const IncidentAward& award) override;

private:
    void createDisplay(const IncidentDisplayActionSetting& action);
    void checkPinToObjLayer(const IncidentDisplayActionSetting& action);
    void setDisplayRoute(const IncidentDisplayActionSetting& action);
    void setParent(IncidentContainerLayer layer);
    void setOnCompleteFunc();
    void unpin();

    std::shared_ptr<MMEDisplayBaseNode> node; // null when there is nothing to show
    IncidentContainerLayer container = IncidentContainerLayer::none;
};

} // namespace qelvo
