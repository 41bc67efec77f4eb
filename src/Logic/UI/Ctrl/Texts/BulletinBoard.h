#pragma once

#include "Engine/Base/Counted.h"
#include "Foundation/Singleton.h"

#include <deque>
#include <string>

namespace qelvo::engine {
class Layer;
class ScrollView;
} // namespace qelvo::engine

namespace qelvo {

class UIStyleLabelTTF;

/// The ticker in the top bar: the server's news scroll through it from right to left, one after the other.
class BulletinBoard : public Singleton<BulletinBoard, BulletinBoard> {
public:
    BulletinBoard();
    ~BulletinBoard();

    /// Queues a styled text.
    void post(const std::string& news);

    /// Where it scrolls; hidden while there is no news. The ticker then waits for `prepared`.
    void setParentLayer(engine::Layer* layer);
    /// The place can be seen: goes on where it was paused.
    void prepared();
    void pause();

private:
    void showNext();
    /// Gives the seconds until the text is out.
    float move();

    engine::Ref<engine::Layer> parent;
    engine::Ref<engine::ScrollView> clipView;
    engine::Ref<UIStyleLabelTTF> label;

    std::deque<std::string> queue; // the first is the one that shows
    bool resetPosition = true;
    bool running = false;
    unsigned timer = 0;
};

} // namespace qelvo
