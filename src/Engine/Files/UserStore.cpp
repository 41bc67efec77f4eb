/*
 * Keeps typed values in a map under one mutex and mirrors them to a JSON file. open replaces the
 * map's content with the file's, the setters change the map alone and mark it, and flush writes
 * the whole map when it is marked. Without a call of flush no change reaches the disk.
 */
#include "Engine/Files/UserStore.h"

#include "Engine/Base/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/WriteFile.h"

#include <nlohmann/json.hpp>

namespace qelvo::engine {

UserStore& UserStore::instance() {
    // Never deleted, so it can still be used while other static objects are destroyed at exit.
    static UserStore& store = *new UserStore;
    return store;
}

void UserStore::open(const std::string& path) {
    // Read before the lock is taken, so that other threads don't wait for the disk.
    const auto json = Files::instance().readJson(path);
    std::lock_guard lock(mutex_);
    path_ = path;
    values_.clear();
    changed_ = false;
    // A missing file gives null: the store is then empty but knows its path.
    if (!json.is_object())
        return;
    for (const auto& [key, value] : json.items()) {
        if (value.is_string())
            values_[key] = value.get<std::string>();
        else if (value.is_boolean())
            values_[key] = value.get<bool>();
        else if (value.is_number_integer())
            values_[key] = value.get<int>();
    }
}

template<class T> T UserStore::get(std::string_view key, T fallback) const {
    std::lock_guard lock(mutex_);
    const auto found = values_.find(key);
    const T* value = found == values_.end() ? nullptr : std::get_if<T>(&found->second);
    // Copied while the lock is held, so a later set can't touch the result.
    return value ? *value : fallback;
}

std::string UserStore::getString(std::string_view key, std::string_view fallback) const {
    return get(key, std::string(fallback));
}

bool UserStore::getBool(std::string_view key, bool fallback) const {
    return get(key, fallback);
}

int UserStore::getInt(std::string_view key, int fallback) const {
    return get(key, fallback);
}

void UserStore::set(std::string_view key, Value value) {
    std::lock_guard lock(mutex_);
    const auto found = values_.find(key);
    // The kind counts too: true and 1 differ, and so do 1 and "1".
    if (found != values_.end() && found->second == value)
        return;
    values_.insert_or_assign(std::string(key), std::move(value));
    changed_ = true;
}

void UserStore::setString(std::string_view key, std::string_view value) {
    set(key, std::string(value));
}

void UserStore::setBool(std::string_view key, bool value) {
    set(key, value);
}

void UserStore::setInt(std::string_view key, int value) {
    set(key, value);
}

bool UserStore::flush() {
    std::lock_guard lock(mutex_);
    if (!changed_ || path_.empty())
        return true;

    nlohmann::ordered_json json = nlohmann::ordered_json::object();
    for (const auto& [key, value] : values_)
        std::visit([&, &name = key](const auto& plain) { json[name] = plain; }, value);
    // Text that is no valid UTF-8 gets replacement characters; by default dump would throw.
    const std::string text = json.dump(2, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
    if (!replace_file(path_, text)) {
        log("The user's settings could not be written to %s", path_.c_str());
        return false;
    }
    // After a failure the mark stays, so the next flush tries again.
    changed_ = false;
    return true;
}

} // namespace qelvo::engine
