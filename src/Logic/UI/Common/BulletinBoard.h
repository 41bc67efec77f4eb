#pragma once

#include "Foundation/Singleton.h"

namespace qelvo {

/// A line of news that scrolls across the screen. There is none so far.
class BulletinBoard : public Singleton<BulletinBoard, BulletinBoard> {};

} // namespace qelvo
