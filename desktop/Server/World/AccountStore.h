#pragma once

#include <filesystem>
#include <memory>
#include <mutex>
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace qelvo::desktop {

struct Account;

/// The world's file. A kill at any moment leaves the old or the new one; one that is damaged all the same is
/// put aside, never overwritten.
class AccountStore {
public:
    /// Without a file it keeps the accounts only for its own life.
    explicit AccountStore(std::filesystem::path file);
    ~AccountStore();

    // Game thread only: accounts need the game's tables.
    size_t size() const;
    bool has(const std::string& person) const;
    void get(const std::string& person, Account& account);
    void put(const std::string& person, Account& account);

    /// Writes the file if anything has changed. When it can't be written, the next call tries again, and so
    /// does the end. Any thread.
    void flush();

private:
    void load();

    std::filesystem::path file;
    mutable std::mutex mutex;
    std::unique_ptr<nlohmann::ordered_json> content;
    bool hasChanged = false;
};

} // namespace qelvo::desktop
