#pragma once

namespace qelvo {

/// Root of what ObjectManager can hold.
class Object {
public:
    virtual ~Object() = default;
};

/// Something that the server knows by number.
class GameObject : public Object {
public:
    long long id = 0;
};

} // namespace qelvo
