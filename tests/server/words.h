#pragma once

#include "vq/lang.h"
#include "vq/record.h"

#include <string>

namespace standIn {

// What the world says in the language of whoever reads it. In a record the words keep all their languages until the record
// is sent: the player may have changed his by then.
//     mail.title = Words{...};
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
    Record with(const std::string& value) const;    // in the place of its %s
};
void to_json(Record& record, const Words& words);
void speak(Record& reply, int language);            // leaves of all words in it those of one language

}  // namespace standIn
