#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"

namespace qelvo::engine {

/// One finger, in points of the design resolution. A copy keeps what the touch showed then.
class Touch : public Counted {
public:
    Touch(int id, Point start) : id_(id), start_(start), previous_(start), location_(start) {}

    int getID() const { return id_; }
    Point getLocation() const { return location_; }
    Point getPreviousLocation() const { return previous_; }
    Point getStartLocation() const { return start_; }
    Point getDelta() const { return location_ - previous_; }

    void moveTo(Point location) {
        previous_ = location_;
        location_ = location;
    }

private:
    int id_;
    Point start_, previous_, location_;
};

} // namespace qelvo::engine
