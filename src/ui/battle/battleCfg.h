#pragma once

// The battlefield of a replay, in points of a layout of 640 x 960.
namespace battleCfg {

constexpr double defenderOffsetX = 100, defenderOffsetY = 700;      // the first squads: from the middle and from below
constexpr double attackerOffsetX = -100, attackerOffsetY = 260;
constexpr double trapOffset = 40;                                   // behind the line where the defender strikes
constexpr double attackSpace = 40;                                  // from the field's middle to where squads strike
constexpr double armySpeed = 120;                                   // points a second
constexpr double skew = 0.3;                                        // how much a rank falls off to the right

constexpr double skewX = (defenderOffsetX - attackerOffsetX) / (defenderOffsetY - attackerOffsetY);   // a march's slant
constexpr double marchY = (defenderOffsetY - attackerOffsetY) / 2 - attackSpace;                       // of the first squads

}  // namespace battleCfg
