#pragma once

namespace qelvo {

/// What other players write. Nobody writes yet.
class MessageManager {
public:
    void init() {}

    bool hasNewMsg() const { return false; }
    void clearNewMsgMark() {}
};

} // namespace qelvo
