#pragma once

#include <string>
#include <string_view>

namespace qelvo {

/// Makes what a player typed safe to show in any label, toast or message box, alone or inside a styled text:
/// "I <3 you" keeps its end, "@Strong" names no text of the string table, and tags style nothing.
///
///     lblName->setString(as_typed(reply.get_player_name()));
///     toast("NEARBY_FOLLOW_SUCCESS", as_typed(name));
///
/// The result is for the screen only: compare, store and send the original.
std::string as_typed(std::string_view typed);

/// What `as_typed` puts behind each '<' and before a leading '@'. It joins words and has no shape.
inline constexpr std::string_view typedMark = "\u2060";

/// A text as the reader sees it.
std::string without_typed_marks(std::string_view text);

} // namespace qelvo
