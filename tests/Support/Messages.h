#pragma once

#include <gtest/gtest.h>

#include <string>

namespace qelvo {

/// A message of the server from its JSON. The test fails when that can't be read.
template<class Message> Message message(const std::string& json) {
    Message parsed;
    EXPECT_TRUE(parsed.parse(json)) << json;
    return parsed;
}

} // namespace qelvo
