#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <array>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace qelvo {

/// Runs the functions of the formula scripts: prices, talents, XP. All scripts share one global scope.
///
/// Results are kept for the present frame: lists ask for the same prices again and again, and each call
/// crosses over to the Java side.
class ScriptCalculator : public Singleton<ScriptCalculator, ScriptCalculator>,
                         private virtual FinalClass<ScriptCalculator, true> {
public:
    /// What runs the scripts: the Java side, unless a test puts something else here with setEngine.
    struct Engine {
        std::function<bool(std::string_view script)> load;
        /// Nothing when there is nobody to ask.
        std::function<std::optional<int>(const std::string& function, std::span<const int> arguments)> call;
    };
    static Engine javaEngine();

    /// Makes the functions of a script file known. False when it is missing or faulty.
    bool loadScript(const std::string& path);

    // 0 for an unknown function, and when a function fails.
    int callGlobalFunction(const std::string& name, int a);
    int callGlobalFunction(const std::string& name, int a, int b);
    int callGlobalFunction(const std::string& name, int a, int b, int c);
    /// Takes the first three arguments. 0 without any.
    int callGlobalFunction(const std::string& name, const std::vector<int>& arguments);

    void setEngine(Engine newEngine);
    /// Forgets the results of the frame before.
    void beginFrame();

private:
    struct Arguments {
        std::array<int, 3> values{};
        size_t count = 0;
        bool operator==(const Arguments&) const = default;
    };
    struct ArgumentsHash {
        size_t operator()(const Arguments& arguments) const;
    };

    int call(const std::string& name, const Arguments& arguments);

    Engine engine = javaEngine();
    std::unordered_map<std::string, std::unordered_map<Arguments, int, ArgumentsHash>> results;
};

} // namespace qelvo
