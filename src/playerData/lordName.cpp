/*
 * Puts an alliance between two language texts and in front of the name; an empty alliance returns
 * the bare name.
 */
#include "playerData/lordName.h"

#include "vq/lang.h"

std::string lordName(const std::string& alliance, const std::string& name)
{
    return alliance.empty() ? name : vq::lang::getStrByID(21) + alliance + vq::lang::getStrByID(22) + name;
}
