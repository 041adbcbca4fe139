#pragma once

#include "dataMgr/dataMgr.h"

// The daily sign-in.
class SigninMgr : public DataMgr
{
};
