#pragma once

#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <variant>

namespace qelvo::engine {

/// Small values that outlive the process, by key. Any thread may use it.
class UserStore {
public:
    static UserStore& instance();

    /// Takes the values from a file, which need not exist yet, and writes to it from now on.
    /// Before that, values live in memory alone.
    void open(const std::string& path);

    /// The fallback when the key is missing or holds another kind of value.
    std::string getString(std::string_view key, std::string_view fallback = {}) const;
    bool getBool(std::string_view key, bool fallback = false) const;
    int getInt(std::string_view key, int fallback = 0) const;

    void setString(std::string_view key, std::string_view value);
    void setBool(std::string_view key, bool value);
    void setInt(std::string_view key, int value);

    /// Brings the changes to disk: all of them or, when it answers false, none.
    /// Only the owner may read the file, since it holds the login.
    bool flush();

private:
    using Value = std::variant<std::string, bool, int>;

    template<class T> T get(std::string_view key, T fallback) const;
    void set(std::string_view key, Value value);

    mutable std::mutex mutex_;
    std::string path_;
    std::map<std::string, Value, std::less<>> values_;
    bool changed_ = false;
};

} // namespace qelvo::engine
