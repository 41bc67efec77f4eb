#pragma once

#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

namespace qelvo {

/// Settings in lines of `key = value`. `#` starts a comment, also behind a value.
/// Getters give false, and leave `out` alone, when the key is missing.
class PropertiesFile {
public:
    /// Adds the file's settings; of two lines with one key the first counts. False when there is nothing to
    /// read, and at a line without `=`, which leaves out the lines behind it.
    bool open(const char* path);
    /// The same from the text of a file.
    bool read(std::string text);

    bool getString(std::string& out, const std::string& key) const;
    /// Cut at commas.
    bool getStrings(std::vector<std::string>& out, const std::string& key) const;
    /// 0 when the value is no number.
    bool getInt(int& out, const std::string& key) const;
    /// True for "1" and "true" only.
    bool getBool(bool& out, const std::string& key) const;
    /// In no particular order.
    void forEach(const std::function<void(const std::string& key, const std::string& value)>& visit) const;

private:
    const std::string* find(const std::string& key) const;

    std::unordered_map<std::string, std::string> values;
};

} // namespace qelvo
