#pragma once

#include <compare>
#include <string>
#include <vector>

namespace qelvo {

/// A dotted version such as 1.2.10. Fewer parts are older whatever they say, and a longer part is newer than
/// a shorter one, so that 10 comes after 9.
class Version {
public:
    explicit Version(std::string version);

    const std::string& getVersion() const { return versionString; }

    std::strong_ordering operator<=>(const Version& other) const;
    bool operator==(const Version& other) const { return components == other.components; }

private:
    std::string versionString;
    std::vector<std::string> components;
};

} // namespace qelvo
