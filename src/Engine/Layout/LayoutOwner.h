#pragma once

#include <functional>
#include <string_view>

/// What a layout file tells the nodes it makes. All three are found by cast.
namespace qelvo::engine {

class Control;
class Node;
class NodeLoader;

/// Gets the named nodes of the file whose root it is, each after it was loaded.
class MemberAssigner {
public:
    virtual ~MemberAssigner() = default;
    /// True when `target`, which is this object, has such a member.
    virtual bool onAssignMemberVariable(Node* target, std::string_view name, Node* node) = 0;
    /// The name of a member that it can't do without and hasn't got, which makes the reader refuse it.
    virtual std::string_view missingMember() const { return {}; }
};

/// Gives the handlers for the controls of the file whose root it is.
class SelectorResolver {
public:
    using ControlHandler = std::function<void(Control* sender, unsigned event)>;

    virtual ~SelectorResolver() = default;
    /// An empty handler when it has none of this name.
    virtual ControlHandler onResolveControlSelector(Node* target, std::string_view name) = 0;
};

/// Is told once that it stands complete: properties set, children loaded and, for the root of a file,
/// members and handlers bound.
class NodeLoaderListener {
public:
    virtual ~NodeLoaderListener() = default;
    virtual void onNodeLoaded(Node* node, NodeLoader* loader) = 0;
};

} // namespace qelvo::engine
