#pragma once

namespace qelvo {

/// From now on the busy sign shows while the server is asked, and the player is told what went wrong with a
/// request, unless the request said that its sender does so.
void initGameNetwork();

} // namespace qelvo
