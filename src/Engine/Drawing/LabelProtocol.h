#pragma once

#include "Engine/Base/Geometry.h"

#include <string>
#include <string_view>

namespace qelvo::engine {

/// Whatever shows a text that can be changed.
class LabelProtocol {
public:
    virtual ~LabelProtocol() = default;
    virtual void setString(std::string_view text) = 0;
    virtual const std::string& getString() const = 0;
    /// 0 leaves a side free.
    virtual void setDimensions(Size size) = 0;
    virtual Size getDimensions() const = 0;
};

} // namespace qelvo::engine
