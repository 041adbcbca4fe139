#pragma once

#include "dataMgr/dataMgr.h"

// The four mail boxes.
class MailCenter : public DataMgr
{
};
