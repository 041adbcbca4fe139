#pragma once

#include "dataMgr/dataMgr.h"

// Main, branch and daily quests.
class QuestManager : public DataMgr
{
};
