#pragma once

namespace qelvo {

/// The skills of pets.
class SkillModule {};

} // namespace qelvo
