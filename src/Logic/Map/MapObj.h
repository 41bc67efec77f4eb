#pragma once

#include "Engine/Nodes/Layer.h"
#include "Logic/Map/MapObjBase.h"
#include "Logic/UI/Common/NodeTests.h"

#include <functional>
#include <string>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// A picture on the street map that can be tapped. The map gets the touch too, so a drag may begin on it.
class MapObj : public engine::Layer, public MapObjBase {
public:
    /// False while a finger is on one of them: of several that lie on each other, only one is tapped.
    static inline bool touchable = true;

    MapObj();
    ~MapObj() override;
    bool init() override;

    /// The object becomes as large as the picture.
    virtual void setTextureWithFile(const std::string& path);
    virtual void setOnClicked(std::function<void()> handler) { onClicked = std::move(handler); }
    engine::Node* getObjNode() override { return this; }

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override { tap.move(touch); }
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { touchable = true; }
    void registerWithTouchDispatcher() override;

protected:
    /// A child from the start.
    engine::Ref<engine::Sprite> picture;

private:
    bool isTouched(const engine::Touch& touch) const;

    std::function<void()> onClicked;
    TapTest tap;
};

} // namespace qelvo
