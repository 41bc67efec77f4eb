#pragma once

#include "Engine/Actions/NodeAction.h"

#include <functional>

namespace qelvo {

/// A step of code in a sequence: calls its function once when the sequence gets there.
class CallFuncLambda : public engine::InstantAction {
public:
    static CallFuncLambda* create(std::function<void()> function);
    /// Carries the number of a script function, which nothing calls.
    static CallFuncLambda* create(int scriptHandler);

    /// Also from inside the present function.
    void setFunction(std::function<void()> function);

    void update(float progress) override;
    CallFuncLambda* clone() const override;

private:
    int scriptHandler = 0;
    std::function<void()> function;
};

} // namespace qelvo
