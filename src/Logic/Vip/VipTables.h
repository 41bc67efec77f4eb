#pragma once

#include <string>
#include <vector>

/// The rows of the VIP tables. A new record is what a lookup gives when it finds nothing.
namespace qelvo {

struct VipDisplayData {
    int id = 0;
    std::string icon, name, desc;
};

/// An offer of the pet market. Ids run from 1 and are the server's draw types.
struct VipExchangePetTabRowData {
    int id = -1;
    int npc_type_id = -1;
    int star = 0;
    std::string title_sprite; // a frame's name
    std::string type_name;
    std::string desc; // format: price, currency
    std::string icon;
    std::string free_desc;
    std::string item_name;
    int count = -1;
    std::string count_down; // format: hours, minutes
    std::string count_down_desc;
    std::string first_desc; // format: one number
    std::string chance_raise;
    std::string gift_sprite; // a frame's name
    std::string bcg_sprite;  // a file
    std::string gift_desc;
    std::vector<int> gift_desc_color;
    std::vector<std::string> ensure_desc;
};

/// What diamonds can be exchanged for. Ids run from 1 and are the server's exchange types.
struct VipExchangeResourceTabRowData {
    int id = -1;
    int resource_type = -1;
    std::string icon;
    std::string type_name;
    std::string desc; // format: price, currency
    std::string free_desc;
    std::string item_name;
    int count = -1;
};

struct VipDayExchangeTabRowData {
    int id = -1;
    std::string icon, desc;
};

/// A privilege as the VIP window shows it.
struct VipPrivilegeUIData {
    int id = -1;
    std::string icon, label_image; // keys of the image table
    std::string desc, tips;
    int gift_bag = -1;
    bool show_up = false; // it is better than on the level below
};

/// The rules of one VIP level.
struct VipPrivilege {
    int level = -1;
    int charged_diamonds = -1; // needed in all
    int fight_speed = -1;      // the index of the fastest one
    int max_vp = -1;
    int max_cp = -1;
    int max_pet = -1;
    int slaughter_time = -1;
    std::vector<int> privileges;
};

struct VipFightSpeed {
    int id = -1;
    std::string show_level; // on the fight's button
    float speed_scale = 1;
};

} // namespace qelvo
