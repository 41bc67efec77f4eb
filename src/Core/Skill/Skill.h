#pragma once

#include <string>

namespace qelvo {

/// What all kinds of skills have in their records.
struct SkillType {
    int skill_id = 0;
    std::string name;
    std::string desc;
};

/// A skill that somebody has, at a level. `Type` is the record of its kind, which must outlive it.
template<class Type> class Skill {
public:
    const Type* getType() const { return type; }
    void setType(const Type* newType) { type = newType; }
    int getId() const { return type->skill_id; }
    const std::string& getName() const { return type->name; }
    const std::string& getDesc() const { return type->desc; }
    int getLevel() const { return level; }
    void setLevel(int newLevel) { level = newLevel; }

private:
    const Type* type = nullptr;
    int level = 1;
};

} // namespace qelvo
