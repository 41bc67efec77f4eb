/*
 * Carries the login profile between memory and the engine's key-value store. Two tables pair each
 * store key with a member pointer, and open and save both walk them, so that a field added to a
 * table is loaded and stored alike. The login type has its own line in both, being an enum that
 * travels as an int.
 */
#include "Core/Profile/UserProfile.h"

#include "Engine/Files/UserStore.h"

namespace qelvo {

// Nested in the class so that it may point to private members.
struct UserProfile::Keys {
    struct Text {
        const char* key;
        std::string UserProfile::*value;
    };
    struct Switch {
        const char* key;
        bool UserProfile::*value;
        bool missing; // what it is when nothing is stored
    };

    static constexpr Text texts[] = {
        {"X1", &UserProfile::openID},
        {"X2", &UserProfile::openToken},
        {"X9", &UserProfile::zoneCode},
        {"X11", &UserProfile::zoneName},
    };
    static constexpr Switch switches[] = {
        {"X3", &UserProfile::soundOn, true},
        {"X4", &UserProfile::musicOn, true},
        {"X5", &UserProfile::playedCG, false},
        {"X10", &UserProfile::firstFlash, false},
        {"X12", &UserProfile::reservedA, false},
        {"X13", &UserProfile::reservedB, false},
    };
    static constexpr char loginType[] = "X6";
};

bool UserProfile::open() {
    const auto& store = engine::UserStore::instance();
    for (const auto& [key, value] : Keys::texts)
        this->*value = store.getString(key);
    // The store's answer overwrites each switch, so the initialisers in the class count only
    // before open.
    for (const auto& [key, value, missing] : Keys::switches)
        this->*value = store.getBool(key, missing);
    lastLoginType = static_cast<LoginType>(store.getInt(Keys::loginType));
    return true;
}

void UserProfile::save() const {
    auto& store = engine::UserStore::instance();
    for (const auto& [key, value] : Keys::texts)
        store.setString(key, this->*value);
    for (const auto& [key, value, missing] : Keys::switches)
        store.setBool(key, this->*value);
    store.setInt(Keys::loginType, lastLoginType);
    store.flush();
}

void UserProfile::setAuth(const std::string& id, const std::string& token) {
    openID = id;
    openToken = token;
}

} // namespace qelvo
