#pragma once

namespace qelvo {

/// A window's wish that the publisher's floating menu stay hidden. It counts once, also when the window is
/// shown again while it is open, or hidden while it is closed.
class VensoMenuCover {
public:
    void set(bool on);

private:
    bool covering = false;
};

} // namespace qelvo
