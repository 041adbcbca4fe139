#pragma once

#include "dataMgr/dataMgr.h"

// Friends and invitations.
class FriendMgr : public DataMgr
{
};
