/*
 * Raises collected when the server grants the gift; any other reply changes nothing here.
 */
#include "Logic/Carnival/CarnivalStam.h"

#include "Core/Protocols/Messages/Carnival/Carnival.h"

namespace qelvo {

void CarnivalStam::onAwardResponse(const ResponseCarnivalAward& reply) {
    if (reply.get_ret() == ResponseCarnivalAward::granted)
        collected();
}

} // namespace qelvo
