#pragma once

#include <stdexcept>
#include <typeinfo>

namespace qelvo {

/// Root of what ObjectManager can hold.
class Object {
public:
    virtual ~Object() = default;

    /// Throws std::runtime_error for a class that doesn't say what it is, as none does so far.
    virtual const std::type_info& getTypeInfo() const {
        throw std::runtime_error("The method is not implemented!");
    }
};

/// Something that the server knows by number.
class GameObject : public Object {
public:
    long long id = 0;
};

} // namespace qelvo
