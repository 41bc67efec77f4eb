#pragma once

#include "Engine/Nodes/Node.h"

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace qelvo::engine {
class Animate;
class LabelTTF;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class BuffListBar;
class NpcFigure;
struct BuffInfo;

/// One buff of a fighter: an icon with a pip for each round it lasts, and its effects on the figure.
/// When it acts its name pops up for a second; what is asked of it meanwhile waits for that.
class BuffNode : public engine::Node {
public:
    using Callback = std::function<void(int id)>;
    static constexpr int shineAnimationId = 100300;

    bool init() override;
    ~BuffNode() override;

    void setParentBar(BuffListBar* bar) { parentBar = bar; }
    void setNpcFigure(NpcFigure* owner) { figure = owner; }
    int getId() const { return id; }
    void setId(int newId) { id = newId; }
    bool getIconVisible() const { return iconVisible; }
    /// Before `setRepresentId`.
    void setIconVisible(bool visible) { iconVisible = visible; }
    void setRepresentId(int representId);
    const std::string& getName() const;
    void setName(const std::string& name);

    /// Starts the effect that stays on the figure as long as the buff.
    void playAddEffect();

    void setRoundCount(int rounds, int unused);
    /// The name pops up, shifted by the offset.
    void active(engine::Point offset);
    void remove();

    void setOnRemovedCallback(Callback callback) { onRemoved = std::move(callback); }
    void setOnActiveBegan(Callback callback) { onActiveBegan = std::move(callback); }
    /// Also runs when the node ends.
    void setOnActiveEnd(Callback callback) { onActiveEnd = std::move(callback); }

private:
    enum class Happening { active, roundCount, remove };

    void queue(Happening happening);
    void processNextEvent();
    void playActive();
    engine::Sprite* addEffectSprite(int positionCode);
    void shineIcon();
    void popUpName();
    void resetNameLabel();
    void refreshRoundIcon();

    BuffListBar* parentBar = nullptr;
    NpcFigure* figure = nullptr;
    const BuffInfo* info = nullptr; // null for an unknown representation
    int id = 0;
    int roundCount = 0;
    bool iconVisible = true;

    engine::Sprite* icon = nullptr;
    engine::Sprite* shine = nullptr;
    engine::LabelTTF* nameLabel = nullptr;
    std::vector<engine::Sprite*> pips;
    std::vector<engine::Ref<engine::Sprite>> effects; // on the figure
    std::shared_ptr<engine::Animate> shineAnimation;

    bool busy = false;
    std::deque<Happening> happenings;
    Callback onRemoved, onActiveBegan, onActiveEnd;
};

} // namespace qelvo
