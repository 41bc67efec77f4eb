#include "Core/Package/ZpackManager.h"

#include "Core/Package/Package.h"
#include "Engine/Files/Files.h"

namespace qelvo {

bool ZpackManager::init(const std::string& packageName) {
    auto& files = engine::Files::instance();
    std::string base = files.fullPath(packageName);
    const std::shared_ptr<const zp::Package> package = zp::Package::open(base);
    if (!package)
        return false;

    // "/data/game/main.zpk" for "main.zpk": the package's own names begin behind "/data/game/".
    if (base.ends_with(packageName))
        base.resize(base.size() - packageName.size());
    const auto inside = [base](std::string_view path) {
        return !base.empty() && path.starts_with(base) ? path.substr(base.size()) : std::string_view();
    };
    // The hooks own the package: a background thread may read to the very end of the process.
    files.setPackageHooks([package, inside](const std::string& path) { return package->read(inside(path)); },
        [package, inside](const std::string& path) { return package->hasFile(inside(path)); });
    return true;
}

} // namespace qelvo
