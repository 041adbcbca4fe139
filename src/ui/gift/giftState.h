#pragma once

#include <string>

struct UnionGift;

// What the list of gifts tells about one of them at this moment.
struct GiftState {
    enum Group { NOW = 1, SOON, LATER, NEVER };     // the lists' order; NEVER is not listed
    Group group = NOW;
    std::string picture, title;
    std::string desc;                               // long; or a caption and a state
    std::string caption, state;
    bool good = true;                               // the state is green, else red
    std::string button;                             // none: there is nothing to press
    bool enabled = true;
};

GiftState signGift();
GiftState monthGift();
GiftState noviceGift();
GiftState onlineGift();
GiftState upgradeGift();
GiftState unionGift(const UnionGift& gift);
