#pragma once

#include "Core/Npc/GameObject.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Values.h"

#include <memory>
#include <string>
#include <unordered_map>

namespace qelvo {

/// Game objects by name.
class ObjectManager : private virtual FinalClass<ObjectManager, true> {
public:
    /// Does nothing without an object, or when the name is taken.
    void insert(const std::string& name, std::shared_ptr<Object> object) {
        if (object)
            objects.emplace(name, std::move(object));
    }
    void remove(const std::string& name) { objects.erase(name); }
    /// False, with `object` unchanged, for an unknown name.
    bool find(std::shared_ptr<Object>& object, const std::string& name) const {
        return copy_from(objects, name, object);
    }

private:
    std::unordered_map<std::string, std::shared_ptr<Object>> objects;
};

} // namespace qelvo
