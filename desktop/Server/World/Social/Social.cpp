/*
 * Joins the social features to the world and handles renaming, for which it keeps a count in the
 * account. The count sets the price of the next rename, and the game learns it at login and with
 * each successful rename. Messages and news add their own handlers from here.
 */
#include "Core/Protocols/Messages/Social/Social.h"
#include "Foundation/TextFormat.h"
#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Social/Messages.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

struct Renames {
    static constexpr char key[] = "renames";

    int count = 0;

    /// The first is free.
    int nextCost() const { return 50 * count; }
    ResponseRenameInfo describe() const {
        return ResponseRenameInfo().set_renamed_times(count).set_next_cost_diamond(nextCost());
    }
    void keep(Archive& archive) { archive("count", count, 0, 1000); }
};

ResponseRename rename(Account& account, const RequestRename& request) {
    using enum ResponseRename::Ret;
    const std::string name = request.get_new_name();
    Renames& renames = account.record<Renames>();
    // Counts characters, not bytes, so a short name with accents or in another script is measured
    // as the player sees it.
    if (utf8_length(name) < 3 || utf8_length(name) > 7)
        return ResponseRename().set_ret(badLength).set_ret_msg("A name has 3 to 7 characters.");
    // Holds a reference to the record, so a call after the rename describes the new count and the
    // next price.
    const auto answer = [&renames] {
        return ResponseRename()
            .set_ret(renamed)
            .set_ret_msg("What a fine name!")
            .set_rename_info(renames.describe());
    };
    // Must come before the price check, or a repeated request would be charged again or refused
    // for lack of diamonds.
    if (name == account.name) // whose reply was lost: it has been paid
        return answer();
    if (std::ranges::count(roster(), name, &MadeUpPlayer::name) > 0)
        return ResponseRename().set_ret(nameTaken).set_ret_msg("This name is taken.");
    if (account.diamond < renames.nextCost())
        return ResponseRename().set_ret(tooFewDiamonds).set_ret_msg("You don't have enough diamonds.");

    // Taken before the count rises, since nextCost reads it: the other way round, the free rename
    // would cost 50.
    account.diamond -= renames.nextCost();
    ++renames.count;
    // Sent while the account still has its old name, which the line mentions first.
    post_bulletin(account, "#s is now known as #s.", {account.name, name});
    account.name = name;
    return answer();
}

} // namespace

void add_social(World& world) {
    add_messages(world);
    add_news(world);
    world.answer("/player/rename", rename);

    // The avatar platform knows the player's own key by its beginning. An upload keeps the key.
    world.accountCreated +=
        [](Account& account) { account.avatar = account.hdAvatar = "own" + std::to_string(account.id); };
    world.loggingIn += [](Account& account, ResponsePlayer& player) {
        player.set_rename_info(account.record<Renames>().describe());
    };
}

} // namespace qelvo::desktop
