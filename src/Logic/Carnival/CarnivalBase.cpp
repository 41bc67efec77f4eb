/*
 * Makes the object for a kind of carnival. The concrete classes are needed only here; callers hold
 * the result through the base class and own it.
 */
#include "Logic/Carnival/CarnivalBase.h"

#include "Logic/Carnival/CarnivalCommon.h"
#include "Logic/Carnival/CarnivalDaily.h"
#include "Logic/Carnival/CarnivalSignIn.h"
#include "Logic/Carnival/CarnivalStam.h"

namespace qelvo {

std::unique_ptr<CarnivalBase> CarnivalSimpleFactory::createCarnival(CarnivalType type) {
    switch (type) {
    case CarnivalType::openServer:
        return std::make_unique<CarnivalOpenServer>();
    case CarnivalType::signIn:
        return std::make_unique<CarnivalSignIn>();
    case CarnivalType::daily:
        return std::make_unique<CarnivalDaily>();
    case CarnivalType::operating:
        return std::make_unique<CarnivalOperating>();
    case CarnivalType::common:
        return std::make_unique<CarnivalCommon>();
    case CarnivalType::stamina:
        return std::make_unique<CarnivalStam>();
    }
    // Reached by a number cast to the enum that matches no case, so callers with unchecked numbers
    // must test for null.
    return nullptr;
}

} // namespace qelvo
