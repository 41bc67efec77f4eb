/*
 * Supplies the public news: the proclamations, the bulletin board and the lines of the ticker. The
 * first two are fixed texts that the game is told or asks for. Ticker lines come from the
 * account's own deeds, from the login of a veteran and from other parts of the server, and all
 * pass through one function that wraps a format and its values into a bulletin.
 */
#include "Core/Protocols/Messages/Social/Social.h"
#include "Logic/Award/AwardPreview.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Social/Messages.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

constexpr std::pair<const char*, const char*> proclamations[] = {
    {"Frost Isle is open",
        "The road north is free of snow. It begins behind the Lion's Gate on Ember Isle, and the lion would "
        "like to be asked first. Six new missions wait there, and with them pets that no trainer has tamed "
        "yet.\nThe harbour guards ask us to remind you that fire pets melt the road, and that otters who "
        "slide on it do so at their own risk."},
    {"Titles for everyone",
        "Missions, tasks and duels now earn you <color=200,84,16>titles<>. Wear one, and your whole team "
        "fights harder. Some have special effects that you unlock one by one, and one is said to be hidden."},
    {"Play fair, stay safe",
        "Keep your eyes on the road while you hunt in the streets, and be kind in the "
        "chat.\nWe will never ask for your password.\nThank you for playing! The code TOVIK2026 "
        "brings you a gift: type it in the settings, under Gift code."},
};

// Ids are places in the list, counted from 1, so a text put in front of others changes their ids.
JsonObject proclaim(Account&) {
    ResponseNotificationProclation news;
    int id = 0;
    for (const auto& [title, content] : proclamations)
        news.add_proclamation(ResponseProclation().set_id(++id).set_title(title).set_content(content));
    return news;
}

ResponseBulletinBoard read_board(Account&, const RequestBulletinBoard&) {
    return ResponseBulletinBoard()
        .set_title("This week on the islands")
        .set_content("Sign in every day for a gift.\\nThe world boss and the "
                     "legions fight in the streets.\\nA rare "
                     "guest waits in the credit shop.\\n\\nHave fun, trainers!");
}

// Picks the deeds worth a line and stays silent about the rest. The number of a deed means
// something else for each kind: a pet, a level or a player.
void report(Account& account, const Deed& deed) {
    const int id = static_cast<int>(deed.id);
    if (deed.kind == Deed::petEvolved)
        post_bulletin(account, "#s has raised a splendid #s!", {account.name, display_pet(id)->getName()});
    else if (deed.kind == Deed::levelReached && id % 10 == 0)
        post_bulletin(account, "#s has reached level #s!", {account.name, std::to_string(id)});
    else if (deed.kind == Deed::bossBeaten)
        post_bulletin(account, "#s has struck down the world boss!", {account.name});
    else if (const auto* loser = deed.kind == Deed::playerBeaten ? made_up_player(deed.id) : nullptr)
        post_bulletin(account, "#s has beaten #s in the streets!", {account.name, loser->name});
}

} // namespace

// The values replace the "#s" in order, so there should be as many as the format has places.
void post_bulletin(Account& account, const std::string& format, const std::vector<std::string>& values) {
    const auto line = ResponseFormatString().set_src_string(format).set_string_list(values);
    account.tellOnce(
        "bulletin", ResponseBulletinMsgList().add_bulletin_list(ResponseText().set_format_string(line)));
}

void add_news(World& world) {
    world.answer("/message/bulletin_board", read_board);
    world.tell("proclamation", proclaim);
    world.deedDone += report;
    world.loggingIn += [](Account& account, ResponsePlayer&) {
        if (account.isVeteran())
            post_bulletin(account, "#s leads the Hall of Power. Who will dare to challenge?",
                {rank_of(account) == 1 ? account.name : roster().front().name});
    };
}

} // namespace qelvo::desktop
