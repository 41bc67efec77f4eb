/*
 * Carries chat lines, proclamations, bulletins and the change of a player's name. Messages and
 * bulletins build on ResponseText, so both get their label from getText, which picks between plain
 * content and a filled-in format. The name in a JSON_KEY is also the key in the JSON, as getText
 * shows by asking for "content", so renaming a field changes what is read.
 */
#pragma once

#include "Core/Protocols/JsonObject.h"
#include "Core/Protocols/Messages/Login.h"
#include "Core/Protocols/ResponseFormatString.h"

namespace qelvo {

/// A text of the server: whole, or as a format with values such as the names of players.
struct ResponseText : JsonObject {
    JSON_KEY(std::string, content)
    JSON_KEY(ResponseFormatString, format_string)

    /// For a label.
    std::string getText() const {
        // Presence decides, not length: {"content": ""} gives an empty text even if format_string
        // is there, too. Without the key, the format is filled in as for a label.
        return ___exist("content") ? get_content() : get_format_string().getStringAsTyped();
    }
};

struct RequestMessageList : JsonObject {
    JSON_KEY(long long, time_stamp)
};

struct ResponseMessageBody : ResponseText {
    JSON_KEY(long long, message_id)
    JSON_KEY(long long, occur_time)
    JSON_KEY(int, message_type)
    JSON_KEY(int, sub_type)
    JSON_KEY(long long, related_player_id)
    JSON_RAW(related_player_name)
    JSON_KEY(int, related_player_title_id)
    JSON_KEY(int, related_player_gender)
    JSON_RAW(related_player_avatar_id)
    JSON_KEY(long long, related_video_id)

    /// The content of a chat line, which a player typed.
    std::string getTypedContent() const { return ___getJson().member("content").as<std::string>(); }
};

struct ResponseMessageList : JsonObject {
    JSON_LIST(ResponseMessageBody, messages)
};

struct RequestSendChat : JsonObject {
    JSON_KEY(long long, player_id)
    JSON_RAW(content)
};

struct ResPonseSendChat : JsonObject {
    enum Ret { sent, refused };

    JSON_KEY(int, ret)
};

struct ResponseProclation : JsonObject {
    JSON_KEY(int, id)
    JSON_KEY(std::string, title)
    JSON_KEY(std::string, content)
};

struct ResponseNotificationProclation : JsonObject {
    JSON_LIST(ResponseProclation, proclamation)
};

using ResponseBulletinMsg = ResponseText;

struct ResponseBulletinMsgList : JsonObject {
    JSON_LIST(ResponseBulletinMsg, bulletin_list)
};

struct RequestBulletinBoard : JsonObject {};

struct ResponseBulletinBoard : JsonObject {
    JSON_KEY(std::string, title)
    JSON_KEY(std::string, content)
};

struct RequestRename : JsonObject {
    JSON_RAW(new_name)
};

struct ResponseRename : JsonObject {
    // Counted from 0, so tooFewDiamonds is 3; a new code goes last, or those after it shift.
    enum Ret { renamed, badLength, nameTaken, tooFewDiamonds };

    JSON_KEY(int, ret)
    JSON_KEY(std::string, ret_msg)
    JSON_KEY(ResponseRenameInfo, rename_info)
};

} // namespace qelvo
