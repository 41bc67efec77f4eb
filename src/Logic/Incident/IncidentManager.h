#pragma once

namespace qelvo {

/// What happens on the street map. Nothing does so far.
class IncidentManager {
public:
    void init() {}
};

} // namespace qelvo
