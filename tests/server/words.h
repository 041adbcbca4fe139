#pragma once

#include "vq/lang.h"

namespace standIn {

// What the world says in the language of whoever reads it.
struct Words {
    const char *chinese, *traditional, *english, *korean;

    const char* in(int language) const
    {
        switch (language) {
        case vq::lang::Chinese: return chinese;
        case vq::lang::Chinese_tw: return traditional;
        case vq::lang::Korean: return korean;
        default: return english;
        }
    }
};

}  // namespace standIn
