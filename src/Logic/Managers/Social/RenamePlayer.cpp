#include "Logic/Managers/Social/RenamePlayer.h"

#include "Core/Protocols/Messages/Social/Social.h"
#include "Core/Protocols/Post.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void rename_player(const std::string& name, OnEnd<ResponseRename> onEnd) {
    const auto apply = [name](const ResponseRename& reply) {
        toast_text(reply.get_ret_msg());
        if (reply.get_ret() != ResponseRename::renamed)
            return;
        const ResponseRenameInfo next = reply.get_rename_info();
        client().player.renamePlayer(name);
        client().player.setRenameInfo({next.get_renamed_times(), next.get_next_cost_diamond()});
    };
    post_command<ResponseRename>(
        "/player/rename", RequestRename().set_new_name(name), LogPlace("UIRename"), apply, std::move(onEnd));
}

} // namespace qelvo
