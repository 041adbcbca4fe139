#include "playerData/lordName.h"

#include "vq/lang.h"

std::string lordName(const std::string& alliance, const std::string& lord)
{
    using vq::lang::getStrByID;
    return alliance.empty() ? lord : getStrByID(21) + alliance + getStrByID(22) + lord;
}
