#pragma once

namespace qelvo {

struct ResponseLogin;

/// Hands everything that a successful login brought to the player and the managers.
void init_game_after_login_game(const ResponseLogin& reply);

} // namespace qelvo
