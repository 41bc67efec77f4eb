/*
 * Connects the names in a layout file with the members and handlers that a constructor has bound.
 * The loader's calls fill the slots and hand out functions, each leaving a mark in its entry;
 * missingMember and unusedBindings read those marks afterwards.
 */
#include "Logic/UI/UIBase.h"

#include "Engine/Base/Log.h"
#include "Engine/Nodes/Layer.h"
#include "Foundation/TextFormat.h"

namespace qelvo {

namespace {

/// "/home/me/tovik/src/Logic/UI/Wnd/UIMsgBox.cpp" gives "Logic/UI/Wnd/UIMsgBox".
std::string source_name(std::string_view path) {
    // The last "src/" counts, and 4 is its length. Without it the path stays whole, as does a name
    // without a dot.
    const size_t root = path.rfind("src/");
    if (root != path.npos)
        path.remove_prefix(root + 4);
    return std::string(path.substr(0, path.rfind('.')));
}

} // namespace

bool UIBase::onAssignMemberVariable(engine::Node*, std::string_view name, engine::Node* node) {
    for (Member& member : members) {
        if (member.name != name)
            continue;
        // assign writes the slot in either case, so a node of the wrong class leaves the member
        // null. The reference is kept only for a node that fits.
        const bool fits = member.assign(member.slot, node);
        member.node = fits ? node : nullptr;
        if (!fits && node)
            engine::log("%s function:%s line:%d", source_name(member.place.file).c_str(), __func__,
                member.place.line);
        // True says that the name is known, even if the node didn't fit.
        return true;
    }
    return false;
}

// An empty result means that all needed members have their nodes.
std::string_view UIBase::missingMember() const {
    for (const Member& member : members)
        if (member.isNeeded && !member.node)
            return member.name;
    return {};
}

UIBase::ControlHandler UIBase::onResolveControlSelector(engine::Node*, std::string_view name) {
    for (Handler& handler : handlers) {
        if (handler.selector == name) {
            handler.used = true;
            return handler.function;
        }
    }
    return nullptr;
}

engine::Node* UIBase::getMember(std::string_view name) const {
    for (const Member& member : members)
        if (member.name == name)
            return member.node.get();
    return nullptr;
}

std::vector<std::string> UIBase::unusedBindings() const {
    std::vector<std::string> names;
    for (const Member& member : members)
        if (!member.node)
            names.push_back(member.name);
    for (const Handler& handler : handlers)
        if (!handler.used)
            names.push_back(handler.selector);
    return names;
}

std::string UIBase::numbered(std::string_view name, int number) {
    return text_format(name, number);
}

// Walks through nodes that are no layers too, since layers may hang below them. The node must not
// be null.
void set_ui_touch_priority(engine::Node* node, int priority) {
    if (auto* layer = dynamic_cast<engine::Layer*>(node))
        layer->setTouchPriority(priority);
    for (engine::Node* child : node->getChildren())
        set_ui_touch_priority(child, priority);
}

} // namespace qelvo
