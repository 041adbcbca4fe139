#pragma once

#include "dataMgr/dataMgr.h"

// Whether the player may chat, and the server's word that the login is over.
class StateMgr : public DataMgr
{
};
