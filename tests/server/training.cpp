/*
 * Starts a timed work in Works; when that ends, the number is added to the type's place in the
 * record's branch list, where type 1 is entry 0.
 */
#include "server/training.h"

#include "obj/cdBox.h"
#include "server/works.h"

namespace standIn {

void Training::furnish()
{
    begin(1, 60, 900);
}

void Training::begin(int type, std::int64_t number, std::int64_t seconds)
{
    works.begin(CDTYPE::BRANCH, seconds, {type, number}, [this, type, number] {
        Record& soldiers = city.login["branch"][static_cast<std::size_t>(type - 1)];
        soldiers = vq::num(soldiers) + number;
    });
}

}  // namespace standIn
