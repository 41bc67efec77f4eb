/*
 * Keeps four strings, openId, openToken, macAddress and uuid, as they were last set. The setters
 * copy without any check, so empty values are accepted. The getters return references that see
 * later changes and end with the object.
 */
#pragma once

#include <string>

namespace qelvo {

/// What identifies the person and the device.
class Security {
public:
    void setOpenID(const std::string& id) { openId = id; }
    const std::string& getOpenID() const { return openId; }
    void setOpenToken(const std::string& token) { openToken = token; }
    const std::string& getOpenToken() const { return openToken; }
    void setMacAddress(const std::string& address) { macAddress = address; }
    const std::string& getMacAddress() const { return macAddress; }
    void setUUID(const std::string& id) { uuid = id; }
    const std::string& getUUID() const { return uuid; }

private:
    std::string openId, openToken, macAddress, uuid;
};

} // namespace qelvo
