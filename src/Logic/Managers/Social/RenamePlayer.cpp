/*
 * Sends the new name, shows the server's answer as a toast and updates the local player. `apply`
 * deals with a reply, `end` with the outcome, including none; both hold copies of what they need.
 */
#include "Logic/Managers/Social/RenamePlayer.h"

#include "Core/Protocols/Messages/Social/Social.h"
#include "Core/Protocols/Post.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"

namespace qelvo {

void rename_player(const std::string& name, OnEnd<ResponseRename> onEnd) {
    const auto apply = [name](const ResponseRename& reply) {
        if (const std::string words = reply.get_ret_msg(); !words.empty())
            toast_text(words);
        else
            toast_ret(reply.get_ret(), {}, "UNKNOWN_ERROR");
        // A refusal ends after its toast: name and rename info stay as they were.
        if (reply.get_ret() != ResponseRename::renamed)
            return;
        const ResponseRenameInfo next = reply.get_rename_info();
        client().player.renamePlayer(name);
        client().player.setRenameInfo({next.get_renamed_times(), next.get_next_cost_diamond()});
    };
    const auto end = [onEnd = std::move(onEnd)](const ResponseRename* reply) {
        if (!reply) {
            // Without a reply nobody knows whether the rename went through, so the known count and
            // price are kept but marked as outdated.
            RenameInfo known = client().player.getRenameInfo();
            known.isOutdated = true;
            client().player.setRenameInfo(known);
        }
        if (onEnd)
            onEnd(reply);
    };
    post_command<ResponseRename>(
        "/player/rename", RequestRename().set_new_name(name), LogPlace("UIRename"), apply, end);
}

} // namespace qelvo
