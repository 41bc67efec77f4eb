/*
 * An instant action that calls a stored function when it is updated, and whose function can be
 * exchanged even while it runs.
 */
#include "Foundation/Actions/CallFuncLambda.h"

#include "Engine/Base/DropLater.h"

namespace qelvo {

CallFuncLambda* CallFuncLambda::create(std::function<void()> function) {
    auto* action = engine::autoreleased(new CallFuncLambda);
    action->function = std::move(function);
    return action;
}

CallFuncLambda* CallFuncLambda::create(int scriptHandler) {
    auto* action = engine::autoreleased(new CallFuncLambda);
    action->scriptHandler = scriptHandler;
    return action;
}

void CallFuncLambda::setFunction(std::function<void()> next) {
    std::swap(function, next);
    // After the swap `next` holds the old function. It is handed on rather than destroyed here,
    // since this may have been called from inside it.
    engine::drop_later(std::make_shared<std::function<void()>>(std::move(next)));
}

void CallFuncLambda::update(float) {
    // Empty for an action made with a script handler; calling an empty std::function would throw.
    if (function)
        function();
}

CallFuncLambda* CallFuncLambda::clone() const {
    return engine::autoreleased(new CallFuncLambda(*this));
}

} // namespace qelvo
