#pragma once

// Some gift can be collected right now: the day's, one for staying online, the alliance's, the castle's. The monthly card
// does not count.
bool giftWaiting();
