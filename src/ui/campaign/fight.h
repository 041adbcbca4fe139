#pragma once

#include "vq/record.h"

// Shows the answer to a campaign fight: its replay first, then what it brought, which counts from then on.
void playFight(const Record& reply);
