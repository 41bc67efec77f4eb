#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

namespace qelvo {

/// An amount with an upper bound, such as the player's coins. The server has the last word on it.
class GameNumber {
public:
    /// (old value, new value), also when both are the same.
    Event<unsigned, unsigned> onValueChanged;

    unsigned getValue() const { return value; }
    /// Takes what the server says, even above the maximum.
    void setValue(unsigned newValue) {
        const unsigned old = value;
        value = newValue;
        onValueChanged(old, newValue);
    }

    unsigned getMaxValue() const { return max; }
    /// A value above the new maximum stays.
    void setMaxValue(unsigned newMax) { max = newMax; }

    /// Adds as much as fits; true when that is not all. An amount above the maximum adds nothing.
    bool incrAndTest(unsigned amount) {
        if (amount > max)
            return true;
        const bool tooMuch = isOutOfIncr(amount);
        setValue(tooMuch ? max : value + amount);
        return tooMuch;
    }
    bool isOutOfIncr(unsigned amount) const { return amount > max || max - amount < value; }

    /// Takes the amount if all of it is there.
    bool tryDeduct(unsigned amount) {
        if (!isMeetDeductConditions(amount))
            return false;
        setValue(value - amount);
        return true;
    }
    bool isMeetDeductConditions(unsigned amount) const { return value >= amount; }

private:
    unsigned value = 0;
    unsigned max = 0;
};

class Coin : public GameNumber, private virtual FinalClass<Coin, true> {};
class Diamond : public GameNumber, private virtual FinalClass<Diamond, true> {};
class VitalityPoints : public GameNumber, private virtual FinalClass<VitalityPoints, true> {};
class ConquerPoints : public GameNumber, private virtual FinalClass<ConquerPoints, true> {};

} // namespace qelvo
