#pragma once

#include <memory>
#include <vector>

namespace qelvo {

struct ResponseCarnivalAward;

/// The client's kinds of carnival. The server numbers them differently: see `carnival_type_id`.
enum class CarnivalType : int { openServer, signIn, daily, operating, common, stamina };

enum class CarnivalProceedState : int { none, inProgress, finished };
enum class CarnivalAwardState : int { none, waiting, received };

/// One day or one task of a carnival.
class CarnivalDataBase {
public:
    virtual ~CarnivalDataBase() = default;

    CarnivalProceedState getProceedState() const { return proceedState; }
    void setProceedState(CarnivalProceedState state) { proceedState = state; }
    CarnivalAwardState getAwardState() const { return awardState; }
    void setAwardState(CarnivalAwardState state) { awardState = state; }

private:
    CarnivalProceedState proceedState = CarnivalProceedState::none;
    CarnivalAwardState awardState = CarnivalAwardState::none;
};

using CarnivalData = std::vector<std::shared_ptr<CarnivalDataBase>>;

/// A kind of carnival, with what the server has said about it. There is one object of each kind.
class CarnivalBase {
public:
    virtual ~CarnivalBase() = default;

    /// Reads the kind's tables.
    virtual bool init() { return true; }
    /// The days or tasks of kinds that list some.
    virtual CarnivalData getCarnivalData() const { return {}; }
    /// Gets the reply to each claim of this kind, refusals too.
    virtual void onAwardResponse(const ResponseCarnivalAward&) {}
};

// Two kinds that keep nothing on the client.
class CarnivalOpenServer : public CarnivalBase {};
class CarnivalOperating : public CarnivalBase {};

struct CarnivalSimpleFactory {
    /// Null for a number that is no kind.
    static std::unique_ptr<CarnivalBase> createCarnival(CarnivalType type);
};

} // namespace qelvo
