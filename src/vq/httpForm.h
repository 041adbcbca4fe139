#pragma once

#include "vq/record.h"

#include <string>

// How requests are written, on the wire and in the debug log.
namespace vq {

std::string formBody(const std::string& loginKey, const Record& fields);    // no key: only the fields

// The same record with every key, password and token blotted out, at any depth.
Record withoutSecrets(Record record);

}  // namespace vq
