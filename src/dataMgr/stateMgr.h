#pragma once

#include "dataMgr/dataMgr.h"

// Hears when the server ends the login.
class StateMgr : public DataMgr
{
public:
    void syncData(const Record& heart) override;
};
