#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

struct ResponsePapaResult;
struct ResponsePapaUploadPosition;

/// "papa_main": shake the phone, and the server looks for somebody near who shook theirs. A match draws a
/// prize.
class UIPapaMain : public UIWndBase {
public:
    UIPapaMain();
    ~UIPapaMain() override;

    void onLoaded() override;
    void didAccelerate(const engine::Acceleration& acceleration) override;

private:
    void onShow() override;
    void onHide() override;

    void showDrawsLeft(int draws);
    void onShakeReported(const ResponsePapaUploadPosition* reply);
    void beginMatching();
    void showMatch(const ResponsePapaResult& result);
    void showPartner(const ResponsePapaResult& result);

    void cancelTimeout();
    void cancelTimeInterval();

    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblAwardCount = nullptr;
    engine::LabelTTF* lblMate = nullptr; // visible while a match is under way
    engine::LabelTTF* lblHintInfo = nullptr;

    bool waitForLocation = false;
    bool usesGps = false;
    unsigned resultTimeout = 0; // until it runs out, shakes don't count
    unsigned textInterval = 0;
    long long partnerId = 0;
};

} // namespace qelvo
