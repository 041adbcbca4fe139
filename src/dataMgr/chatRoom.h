#pragma once

#include "dataMgr/dataMgr.h"

// Chat lines and system notices.
class ChatRoom : public DataMgr
{
};
