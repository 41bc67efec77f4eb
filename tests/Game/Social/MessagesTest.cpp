/*
 * Plays the social side against the test server: refreshing and listing messages, the ticker,
 * proclamations, renaming and leaving a message. The Social fixture holds a running Game and its
 * MessageManager. A test fixes the server's reply or pushes news, then lets game time pass and
 * looks at the manager, the table view or the requests that arrived. Two of the rename tests close
 * the window or lose the reply midway, to see what client and server hold afterwards.
 */
#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/Messages/Social/Social.h"
#include "Engine/Nodes/Layer.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/Managers/Social/ProclamationManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/Messages/UICellMsg.h"
#include "Logic/UI/Ctrl/Texts/BulletinBoard.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Social/Messages/UIInputMsg.h"
#include "Support/Game.h"
#include "Support/ServerTalk.h"
#include "desktop/Driver/Target.h"
#include "desktop/Server/World/Roster.h"

#include <gmock/gmock.h>

using namespace qelvo;
using ::desktop::find_first;

namespace {

struct Social : testing::Test {
    void answerWith(const ResponseMessageList& list) {
        answer_with(game, "/message/message_list", list.write());
    }
    // Needs the message table on screen. It asks the data source and so counts rows that are
    // scrolled out of view too.
    static unsigned messageRows() {
        auto& table = dynamic_cast<UITableView&>(*find_first("msgListTableView"));
        return table.getDataSource()->numberOfCellsInTableView(&table);
    }

    // Declared before messages, because members are built in this order and client() needs the
    // Game.
    Game game;
    MessageManager& messages = client().messageManager;
};

// Ids run from 1 and double as the times, so a higher id is a newer message.
ResponseMessageList many(int count, int type, long long playerId = 0) {
    ResponseMessageList list;
    for (int id = 1; id <= count; ++id)
        list.add_messages(ResponseMessageBody()
                              .set_message_id(id)
                              .set_occur_time(id)
                              .set_message_type(type)
                              .set_related_player_id(playerId));
    return list;
}

} // namespace

TEST_F(Social, the_newest_messages_are_kept_and_two_refreshes_store_them_once) {
    std::vector<size_t> batches;
    messages.newMessagesEvent += [&](const MessageList& added) { batches.push_back(added.size()); };
    answerWith(many(400, MSG_ANNOUNCE));
    messages.requestRefreshMessageList();
    // Sent before the first reply can be handled, so both bring the same 400 and the second adds
    // none.
    messages.requestRefreshMessageList();
    game.play("wait 1");
    answerWith(many(500, MSG_ANNOUNCE));
    messages.requestRefreshMessageList();
    game.play("wait 1");

    EXPECT_EQ(batches, (std::vector<size_t>{400, 0, 100}));
    EXPECT_EQ(messages.getMessageCount(), 470);
    // Of the 500 known messages 470 are kept: ids 1 to 30 have gone and 31 is the oldest.
    EXPECT_EQ(messages.getAllMessages().front()->messageId, 31);
}

TEST_F(Social, a_message_has_defaults_for_what_the_server_leaves_out) {
    ResponseMessageList list;
    list.parse(R"({"messages": [
        {"message_type": 1, "content": "@Strong", "related_player_title_id": 2, "related_player_gender": 1},
        {"message_type": 3, "content": "@Str{BUTTON_OK}", "format_string": {"src_string": "no"}},
        {"message_type": 5, "related_video_id": 7,
         "format_string": {"src_string": "#s lost #s", "string_list": ["@Al", "@Str{BUTTON_OK}"]}}]})");
    answerWith(list);
    messages.requestRefreshMessageList();
    ASSERT_TRUE(game.playUntil([&] { return messages.getMessageCount() == 3; }));

    const MessageList& held = messages.getAllMessages();
    // A reference to a text has the form @Str{...}; "@Strong" starts alike but stays as it was
    // typed.
    EXPECT_EQ(held[0]->content, as_typed("@Strong"));
    EXPECT_EQ(held[0]->relatedPlayerTitleId, 0);
    EXPECT_EQ(held[0]->relatedVideoId, MessageBody::noVideo);
    EXPECT_EQ(held[1]->content, "OK");
    // Each #s takes the next entry of string_list, and an entry may itself be a reference.
    EXPECT_EQ(held[2]->content, as_typed("@Al") + " lost OK");
    EXPECT_EQ(held[2]->relatedVideoId, 7);
}

TEST_F(Social, titles_tell_the_age_of_a_message) {
    constexpr long long now = 1'000'000'000'000, second = 1000, hour = 3600 * second;
    // A time 10 seconds ahead, as from a server clock that runs fast, counts as the smallest age,
    // 1 min. Larger ages round down: one second short of an hour is 59 min, and "yesterday" lasts
    // from 24 up to 48 hours.
    constexpr std::pair<long long, const char*> cases[] = {{-10 * second, "1 min ago"},
        {59 * second, "1 min ago"}, {hour - second, "59 min ago"}, {hour, "1 h ago"},
        {24 * hour, "yesterday"}, {48 * hour - second, "yesterday"}, {48 * hour, "2 days ago"}};
    MessageBody message;
    message.messageType = MSG_FOLLOW;
    for (const auto& [age, words] : cases) {
        message.occurTime = MilliSeconds(now - age);
        EXPECT_EQ(message_title(message, MilliSeconds(now)), text_format("New follower (%s)", words));
    }
}

TEST_F(Social, a_batch_of_notices_asks_for_the_follow_list_once_and_is_listed_once) {
    answerWith(many(40, 6, qelvo::desktop::roster()[2].id));
    ASSERT_TRUE(game.play("tap onClickBtnSocial; wait 2"));
    // One request on opening and one for all 40 notices, where asking for each would make 41.
    EXPECT_EQ(requests_to(game, "/follow/request_list").size(), 2u); // with the one on opening

    ASSERT_TRUE(game.play("open social; wait 2"));
    EXPECT_EQ(messageRows(), 40u);
}

TEST_F(Social, the_oldest_of_many_messages_gets_the_height_of_its_text_and_the_newest_stays_in_view) {
    ResponseMessageList list;
    for (ResponseMessageBody message : many(300, MSG_ANNOUNCE).get_messages()) {
        const long long id = message.get_message_id();
        message.set_content(id == 1 ? "a\nb\nc\nd\ne" : text_format("Message %d", id));
        list.add_messages(message);
    }
    answerWith(list);
    ASSERT_TRUE(game.play("tap onClickBtnSocial; wait 2; until \"Message 300\""));

    const auto& table = dynamic_cast<UITableView&>(*find_first("msgListTableView"));
    EXPECT_EQ(table.getContentOffset().y, table.minContainerOffset().y);
    // Index 1 is the oldest message, the one with five lines. Its offset equals its own height, so
    // nothing lies before it.
    EXPECT_EQ(table.getCellOffsetWithIndex(1).y, messages.getCellSizeMapByIdx(1).height);
    EXPECT_GT(messages.getCellSizeMapByIdx(1).height, messages.getCellSizeMapByIdx(2).height + 60);
}

TEST_F(Social, the_ticker_goes_on_where_it_was_paused_and_hides_at_the_end) {
    // The ticker is a singleton, so it must be idle before the posts of this test start.
    ASSERT_TRUE(game.play("gone layerNotice"));
    BulletinBoard& board = BulletinBoard::getSingleton();
    board.post("First");
    board.post("");
    board.post("Second");
    game.play("wait 2");
    board.pause();
    const engine::Node& label = *find_first("\"First\"");
    const float x = label.getPosition().x;

    // Twenty seconds would carry a running ticker on, so an equal x shows that the pause held and
    // that prepared goes on from there.
    game.play("wait 20");
    board.prepared();
    EXPECT_EQ(label.getPosition().x, x);
    EXPECT_TRUE(game.play("expect layerNotice is First; until \"Second\"; gone layerNotice"));
}

TEST_F(Social, the_ticker_holds_its_layer_and_leaves_it_for_another) {
    BulletinBoard& board = BulletinBoard::getSingleton();
    // adopt takes over the one count that new gives; the board's own hold then makes it 2.
    const auto first = engine::Ref<engine::Layer>::adopt(new engine::Layer);
    const auto second = engine::Ref<engine::Layer>::adopt(new engine::Layer);

    board.setParentLayer(first.get());
    EXPECT_EQ(first->count(), 2u);

    board.setParentLayer(second.get());
    // Back to one: the board has let go of the old layer and taken its nodes along.
    EXPECT_EQ(first->count(), 1u);
    EXPECT_TRUE(first->getChildren().empty());
    EXPECT_EQ(second->getChildren().size(), 1u);
}

TEST_F(Social, new_proclamations_wait_for_the_players_return_and_open_once) {
    const auto proclaim = [](const char* list) {
        hear_news("proclamation", text_format(R"({"proclamation": %s})", list));
    };
    proclaim("[]");
    EXPECT_TRUE(game.play("leave; return; wait 1; no proclamation"));
    proclaim(R"([{"id": 9, "title": "Storm", "content": "Stay in."}])");
    // News that come during play wait; leaving and returning opens the window, and once it was
    // closed the next return shows nothing.
    EXPECT_TRUE(game.play("wait 1; no proclamation; leave; return; expect proclamation has Stay in."));
    EXPECT_TRUE(game.play("wait 1; tap 160 600; gone proclamation; leave; return; wait 1; no proclamation"));

    // In the world scene a return opens nothing, but the proclamation isn't lost: it waits for
    // basecamp.
    client().sceneManager.switchTo("world");
    ASSERT_TRUE(game.play("scene world"));
    proclaim(R"([{"id": 10, "title": "Sun", "content": "Come out."}])");
    EXPECT_TRUE(game.play("leave; return; wait 1; no proclamation"));
    client().sceneManager.switchTo("basecamp");
    EXPECT_TRUE(game.play("expect proclamation has Come out."));
}

TEST_F(Social, a_rename_counts_although_its_window_has_gone) {
    ASSERT_TRUE(game.play("open rename; tap layerEditBox; type 小橘子; enter; server late 1; tap btnOK"));
    // The reply is still on its way, so the name must be taken over without the window that asked
    // for it.
    client().uiSystem.closeWnd("rename");
    EXPECT_TRUE(game.playUntil([] { return client().player.getPlayerName() == "小橘子"; }));
    EXPECT_EQ(client().player.getRenameInfo().nextCostDiamond, 50);

    // One diamond short of the price of 50, so the client refuses and the count of requests stays
    // at 1.
    client().player.getDiamond().setValue(49);
    EXPECT_TRUE(game.play("server well; open rename; tap layerEditBox; type Wren; enter; tap btnOK"));
    EXPECT_TRUE(game.play("toast @NOT_ENOUGH_DIAMOND"));
    EXPECT_EQ(requests_to(game, "/player/rename").size(), 1u);
}

TEST_F(Social, a_new_name_whose_reply_was_lost_is_paid_once) {
    ASSERT_TRUE(game.play("open rename; tap layerEditBox; type Robin; tap btnOK; gone rename"));
    ASSERT_TRUE(game.play("remember diamond; open rename; tap layerEditBox; type Linnet"));
    // The server has taken the 50 diamonds, while the client still says Robin.
    ASSERT_TRUE(game.play("server cut; tap btnOK; answer 0; server well; expect diamond fell 50"));
    EXPECT_EQ(client().player.getPlayerName(), "Robin");

    // Nobody knows the price, so that nothing may hinder the player.
    const auto paid = game.account().diamond;
    // With 0 diamonds a known price would stop the client; the unknown one lets the request
    // through.
    client().player.getDiamond().setValue(0);
    EXPECT_TRUE(game.play("expect rename/lblCost is ?; close rename; open rename; expect lblCost is ?"));
    EXPECT_TRUE(game.play("tap layerEditBox; type Linnet; tap btnOK; gone rename"));
    EXPECT_EQ(client().player.getPlayerName(), "Linnet");
    EXPECT_EQ(client().player.getRenameInfo().nextCostDiamond, 100);
    EXPECT_EQ(game.account().diamond, paid);
}

TEST_F(Social, a_refused_name_is_told_also_without_the_servers_words) {
    answer_with(game, "/player/rename", R"({"ret": 2})");
    EXPECT_TRUE(
        game.play("open rename; tap layerEditBox; type Wren; tap btnOK; toast \"Unknown error (2)\""));
}

TEST_F(Social, a_message_that_is_left_goes_to_the_player_whose_name_the_window_shows) {
    // The name looks like markup and must be shown letter by letter; 71 is the id that the request
    // has to carry.
    client().uiSystem.getWnd<UIInputMsg>("input_msg")->showDefaultChatView(71, "<size=60>Pip");
    ASSERT_TRUE(game.play("expect input_msg/lblName is <size=60>Pip; tap layerEditBox; type See you!"));
    ASSERT_TRUE(game.play("tap onClickBtnSend; gone input_msg; wait 0.5"));
    EXPECT_THAT(requests_to(game, "/message/chat"),
        testing::ElementsAre(testing::AllOf(testing::HasSubstr("71"), testing::HasSubstr("See you!"))));
}
