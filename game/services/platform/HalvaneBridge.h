#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/device/Messages.h"
#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

class CallbackText;

enum class AdLoadState { Unknown = 0, Init = 1, Loading = 2, LoadFailed = 3, Cached = 4, Playing = 5 };
enum class AdPlayState {
    Unknown = 0,
    PlayStart = 1,
    PlayFailed = 2,
    PlaySuccess = 3,
    PlayEnd = 4,
    PlayClick = 5,
    PlayClose = 6,
    UserReward = 7
};

// Receives everything that the publisher's platform answers and hands it on as events. It exists before any scene and
// stays for good.
class HalvaneBridge : public Component, public IMessageReceiver {
public:
    static constexpr const char* ReceiverObjectName = "[HalvaneBridge]";

    // Each result also has the platform's whole answer, RawJson. That of a login holds the token: neither log nor save
    // it.
    struct LoginResult {
        bool Success = false;
        std::string SdkAccountId, CpAccountId, Channel, SdkToken;
        bool IsNewAccount = false;
        std::string Message, RawJson;
    };
    struct BindResult {
        bool Success = false;
        std::string Channel, SdkAccountId, Message, RawJson;
    };
    struct ProductInfo {
        std::string ProductId, Title, Description, Price;
        std::int64_t PriceAmountMicros = 0;
        std::string PriceCurrencyCode, Type, RawJson;
    };
    struct GoodsDetailResult {
        bool Success = false, IsSubscription = false;
        std::vector<ProductInfo> Products;
        std::string Message, RawJson;
    };
    struct StorefrontResult {
        bool Success = false;
        std::string CountryCode, Message, RawJson;
    };
    struct AdLoadEvent {
        std::string SlotId;
        AdLoadState State = AdLoadState::Unknown;
        std::string RawJson = {};
    };
    struct AdPlayEvent {
        std::string SlotId;
        AdPlayState State = AdPlayState::Unknown;
        std::string Message, RawJson = {};
    };

    // The first handler that fails ends the raising of an event; the receiver itself goes on.
    static inline Event<const std::string&> OnRawEvent;  // every answer as it came, tokens included
    static inline Event<const LoginResult&> OnLoginResult;
    static inline Event<const BindResult&> OnBindResult;
    static inline Event<const std::string&> OnInitSdkResult;  // "success" or the reason
    static inline Event<const AdLoadEvent&> OnAdLoadStateChanged;
    static inline Event<const AdPlayEvent&> OnAdPlayStateChanged;
    static inline Event<const GoodsDetailResult&> OnGoodsDetailLoaded;
    static inline Event<const StorefrontResult&> OnStorefrontResult;

    static inline Event<bool> OnForegroundChanged;  // whether the game is in front

    static HalvaneBridge& EnsureExists();

    // Words for a failure that comes as a mere number; whoever has texts sets it.
    static inline std::function<std::string(const std::string& code)> DescribeErrorCode;

    void VaxoNativeBack(const std::string& json);
    void OnMessage(std::string_view method, const std::string& text) override;
    void OnPauseChanged(bool isPaused) override;

private:
    void Dispatch(const std::string& name, const CallbackText& whole);
    static void ReportLogin(bool success, const CallbackText& whole);
    static std::string FailureText(const CallbackText& whole);

    BOOST_DESCRIBE_CLASS(HalvaneBridge, (Component), (), (), ())
};

}
