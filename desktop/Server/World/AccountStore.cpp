/*
 * Keeps the accounts as JSON in memory and writes them to one file. The constructor loads the file
 * and sets the world's clock from it; put() takes in an account's state and marks a change, and
 * flush() writes the whole text, for the last time from the destructor. One mutex guards the JSON
 * and the mark, because flush() may run on another thread.
 */
#include "desktop/Server/World/AccountStore.h"

#include "Engine/Base/Log.h"
#include "Engine/Files/WriteFile.h"
#include "desktop/Server/World/Account.h"
#include "desktop/Server/World/Time.h"

#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

namespace qelvo::desktop {

namespace fs = std::filesystem;
using Json = nlohmann::ordered_json;

namespace {

constexpr long long year3000 = 32'503'680'000'000; // in milliseconds since 1970

// contains() is false for anything but an object, so a text that didn't parse fails here too. Only
// the outer shape is checked, not the values inside.
bool is_whole(const Json& stored) {
    if (!stored.contains("time") || !stored.contains("accounts"))
        return false;
    const Json& accounts = stored["accounts"];
    return stored["time"].is_number_integer() && accounts.is_object() &&
           std::all_of(accounts.begin(), accounts.end(), [](const Json& one) {
               return one.contains("character") && one.contains("pets") && one.contains("records");
           });
}

fs::path unused_name_beside(const fs::path& file) {
    for (int number = 1;; ++number)
        if (fs::path name = file.string() + ".damaged" + std::to_string(number); !fs::exists(name))
            return name;
}

} // namespace

AccountStore::AccountStore(fs::path path)
    : file(std::move(path)),
      content(std::make_unique<Json>(Json{{"time", 0}, {"accounts", Json::object()}})) {
    if (std::error_code error; !file.empty() && fs::exists(file, error))
        load();
    long long time = 0, lead = 0;
    Archive(*content, Archive::reading)("time", time, 0, year3000)("lead", lead, 0, year3000);
    resume_time_at(time, lead);
}

AccountStore::~AccountStore() {
    flush();
}

void AccountStore::load() {
    // The parser would throw where the disk can't be read.
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    if (Json stored = Json::parse(text.str(), nullptr, false); is_whole(stored)) {
        *content = std::move(stored);
        return;
    }

    const fs::path aside = unused_name_beside(file);
    std::error_code error;
    fs::rename(file, aside, error);
    if (error) {
        engine::log("%s is damaged and can't be put aside: this game won't be saved", file.c_str());
        // Without a path flush() writes nothing, so the damaged file stays as it is.
        file.clear();
    } else {
        engine::log("%s was damaged and is now %s: the world begins anew", file.c_str(), aside.c_str());
    }
}

size_t AccountStore::size() const {
    const std::lock_guard lock(mutex);
    return content->at("accounts").size();
}

bool AccountStore::has(const std::string& person) const {
    const std::lock_guard lock(mutex);
    return content->at("accounts").contains(person);
}

// Ask has() first: operator[] adds a null entry for an unknown person, which size() counts and
// is_whole() refuses once it is in the file.
void AccountStore::get(const std::string& person, Account& account) {
    const std::lock_guard lock(mutex);
    Archive archive((*content)["accounts"][person], Archive::reading);
    account.keep(archive);
}

void AccountStore::put(const std::string& person, Account& account) {
    Json state;
    Archive archive(state, Archive::writing);
    account.keep(archive);

    const std::lock_guard lock(mutex);
    // A new lead counts too: with it the world's time also runs while the game is closed.
    Json& lead = (*content)["lead"];
    // ordered_json keeps members in a vector, so a new key can move its siblings. `lead` stays
    // valid because "accounts" and "time" are already there.
    Json& stored = (*content)["accounts"][person];
    // A later time alone is no change, or every put() would lead to a write.
    if (const long long time = now_millis(); stored != state || lead != lead_millis()) {
        stored = std::move(state);
        lead = lead_millis();
        (*content)["time"] = time;
        hasChanged = true;
    }
}

void AccountStore::flush() {
    const std::lock_guard lock(mutex);
    if (file.empty() || !hasChanged)
        return;
    // Without the replacing handler dump() would throw on a text with broken UTF-8. After a
    // failure the mark stays set for the next try.
    hasChanged = !engine::replace_file(file, content->dump(-1, ' ', false, Json::error_handler_t::replace));
    if (hasChanged)
        engine::log("%s can't be written", file.c_str());
}

} // namespace qelvo::desktop
