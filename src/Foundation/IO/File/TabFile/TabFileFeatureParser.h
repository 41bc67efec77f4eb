#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <functional>

namespace qelvo {

/// Resolves texts of tables and servers that name something instead of saying it: `@Str{HELLO}` is the text
/// of HELLO in the string table. Every other text passes unchanged.
class TabFileFeatureParser : public Singleton<TabFileFeatureParser, TabFileFeatureParser>,
                             private virtual FinalClass<TabFileFeatureParser, true> {
public:
    /// Looks a key up in the string table. Whoever owns the table sets it; until then every key is "".
    std::function<const char*(const char* key)> textOfKey;

    /// Gives `text` itself, a text of the string table, or `def` for a feature without a text.
    const char* parse(const char* text, const char* def) const;
};

} // namespace qelvo
