#pragma once

#include <string>
#include <vector>

class UI;
struct VipRow;

// What a VIP level grants, a line for each privilege.
std::vector<std::string> vipPrivileges(const VipRow& level);

// The items that VIP lives on: cards activate it, the others bring points.
void openVipCards(UI& asking);
void openVipPoints(UI& asking);
