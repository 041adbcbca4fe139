/*
 * Applies additions in whole numbers, multiplying before the single division so that a fraction is
 * lost only once.
 */
#include "playerData/additions.h"

#include <algorithm>

namespace {

std::int64_t floorDivide(std::int64_t value, std::int64_t divisor)
{
    // Division cuts toward zero, so a negative remainder takes one more off: -5 / 10000 gives 0
    // and becomes -1. The divisor must be positive.
    return value / divisor - (value % divisor < 0 ? 1 : 0);
}

// What becomes of each unit: nothing at the least.
std::int64_t factor(std::int64_t addition)
{
    return std::max<std::int64_t>(0, additionUnit + addition);
}

}  // namespace

std::int64_t hastened(std::int64_t seconds, std::int64_t addition)
{
    // An addition of 2500 turns 100 seconds into 1000000 / 12500 = 80. The lower bound of 1 keeps
    // a malus of 10000 or more from dividing by zero or turning the time negative.
    return floorDivide(seconds * additionUnit, std::max<std::int64_t>(1, additionUnit + addition));
}

std::int64_t raised(std::int64_t amount, std::int64_t addition)
{
    return floorDivide(amount * factor(addition), additionUnit);
}

std::int64_t bonusOf(std::int64_t amount, std::int64_t addition)
{
    // Unlike in raised(), the malus has no limit here: -15000 on 100 gives -150, where raised()
    // gives 0.
    return floorDivide(amount * addition, additionUnit);
}

std::int64_t raisedToNearest(std::int64_t amount, std::int64_t addition)
{
    return floorDivide(amount * factor(addition) + additionUnit / 2, additionUnit);
}

std::string bonusText(std::int64_t attribute, std::int64_t bonus, vq::common::Plus plus)
{
    constexpr std::int64_t marches = 130;
    if (attribute != marches) return vq::common::percentText(bonus, plus);
    return (plus == vq::common::Plus::never ? "" : "+") + std::to_string(bonus / additionUnit);
}
