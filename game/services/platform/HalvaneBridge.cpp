/*
 * Turns the platform's JSON answers into typed events. OnMessage passes a text to VaxoNativeBack,
 * which raises it raw, reads its event name and lets Dispatch choose the event and fill its
 * result. Names and codes are read loosely, since the same answer can come under several
 * spellings. The events are static, so HalvaneAds and HalvaneBootstrap can subscribe without an
 * instance, but messages need the object that EnsureExists makes.
 */
#include "game/services/platform/HalvaneBridge.h"

#include <algorithm>
#include <charconv>
#include <set>

#include "engine/scene/ComponentType.h"
#include "game/services/Lasting.h"
#include "game/services/platform/CallbackText.h"
#include "game/services/platform/HalvaneTrack.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(HalvaneBridge)

namespace {

using Names = std::set<std::string_view>;
const Names LoginSucceeded{"loginSuccess", "onVaxoLoginSuccess", "vaxoLoginSuccess", "onLoginSuccess"};
const Names LoginFailed{"onVaxoLoginFail", "onLoginFailed",   "vaxoLoginFail", "onLoginFail",
                        "loginFailed",     "vaxoLoginFailed", "loginFail",     "onVaxoLoginFailed"};
const Names InitSucceeded{"initSuccess", "onInitSuccess", "initSDKSuccess"};
const Names InitFailed{"initFailed", "initFail", "onInitFailed", "onInitFail"};
// An unbinding is raised as a bind result too; the event name itself is passed on only inside
// RawJson.
const Names BindSucceeded{"bindSuccess", "onVaxoBindSuccess", "unbindVaxoSuccess", "thirdBindSuccess"};
const Names BindFailed{"thirdBindFail",      "unbindVaxoFailed", "bindFail",
                       "onVaxoUnBindCancel", "onVaxoBindFailed", "onVaxoBindCancel"};
const Names Goods{"onVaxoSkuSuccess", "onVaxoSubSuccess", "onVaxoSkuFailed", "onVaxoSubFailed"};
const Names Storefront{"OnStorefrontInfoResult", "onStorefrontInfoResult", "storefrontInfoResult"};

std::string Upper(std::string text) {
    // Text of blanks alone has no first character to find; min then turns npos into the size, and
    // the whole text goes.
    text.erase(0, std::min(text.find_first_not_of(" \t\r\n"), text.size()));
    text.erase(text.find_last_not_of(" \t\r\n") + 1);
    // Without unsigned char a negative char would be undefined behaviour in toupper.
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return static_cast<char>(std::toupper(c)); });
    return text;
}

bool IsSuccess(const CallbackText& whole) {
    std::string code = whole.ValueOr({"code"});
    return code == "20000" || code == "0";
}

// Digits count from 0, names come with and without underscores.
AdLoadState LoadStateOf(const std::string& text) {
    std::string state = Upper(text);
    // "LOAD_FAILED" and "loadFailed" both become "LOADFAILED". A digit is one less than its
    // AdLoadState, because the enum keeps 0 for Unknown: "3" is Cached, which is 4.
    std::erase(state, '_');
    if (state == "0" || state == "INIT") return AdLoadState::Init;
    if (state == "1" || state == "LOADING") return AdLoadState::Loading;
    if (state == "2" || state == "LOADFAILED" || state == "FAILED") return AdLoadState::LoadFailed;
    if (state == "3" || state == "LOADED" || state == "CACHED" || state == "READY") return AdLoadState::Cached;
    if (state == "4" || state == "PLAYING") return AdLoadState::Playing;
    return AdLoadState::Unknown;
}

AdPlayState PlayStateOf(const std::string& text) {
    std::string state = Upper(text);
    std::erase(state, '_');
    if (state == "PLAYUSERREWARD") state = "USERREWARD";
    constexpr std::string_view names[] = {"PLAYSTART", "PLAYFAILED", "PLAYSUCCESS", "PLAYEND",
                                          "PLAYCLICK", "PLAYCLOSE",  "USERREWARD"};
    // The position plus one is the enum value, so the names must stay in the order of AdPlayState.
    // "PLAY_CLOSE" and "5" both match at 5 and give 6, PlayClose.
    for (int i = 0; i < 7; ++i)
        if (state == names[i] || state == std::to_string(i)) return static_cast<AdPlayState>(i + 1);
    return AdPlayState::Unknown;
}

HalvaneBridge::GoodsDetailResult ReadGoods(const CallbackText& whole) {
    HalvaneBridge::GoodsDetailResult result;
    for (const CallbackText& entry : whole.Objects("data")) {
        HalvaneBridge::ProductInfo product;
        product.ProductId = entry.ValueOr({"productId", "product_id"});
        product.Title = entry.ValueOr({"title"});
        product.Description = entry.ValueOr({"description"});
        product.Price = entry.ValueOr({"price"});
        std::string micros = entry.ValueOr({"price_amount_micros"});
        // Text without a leading number, or with one too large, leaves the amount at 0; "4990000"
        // gives 4990000.
        std::from_chars(micros.data(), micros.data() + micros.size(), product.PriceAmountMicros);
        product.PriceCurrencyCode = entry.ValueOr({"price_currency_code", "priceCurrencyCode"});
        product.Type = entry.ValueOr({"type"});
        product.RawJson = entry.Text();
        result.Products.push_back(std::move(product));
    }
    return result;
}

}

HalvaneBridge& HalvaneBridge::EnsureExists() {
    // Made at the first call and never again. The name is the one that HalvaneBootstrap gives to
    // SetListener, which is how the platform's messages find it.
    static Lasting<HalvaneBridge> bridge(ReceiverObjectName);
    return bridge.Get();
}

void HalvaneBridge::OnMessage(std::string_view method, const std::string& text) {
    if (method == "VaxoNativeBack") VaxoNativeBack(text);
}

void HalvaneBridge::OnPauseChanged(bool isPaused) {
    HalvaneTrack::NotifyAppForegroundChanged(!isPaused);
    OnForegroundChanged.Raise(!isPaused);
}

void HalvaneBridge::VaxoNativeBack(const std::string& json) {
    if (json.empty()) return Log::Warning("[HalvaneBridge] Empty callback.");
    // The log gets the text without secrets, whereas OnRawEvent below hands on the tokens as well.
    Log::Info("[HalvaneBridge] <= {}", CallbackText::WithoutSecrets(json));
    OnRawEvent.RaiseUntilFailure(json);
    CallbackText whole(json);
    std::string name = whole.ValueOr({"event_name", "eventName"});
    if (!name.empty()) return Dispatch(name, whole);
    // Without a name only a login is recognised: it needs a success code, and a token or account
    // id in the payload.
    CallbackText payload = whole.Payload();
    // Some versions forget to say that it is a login.
    if (IsSuccess(whole) && payload.Value({"sdk_token", "account_id"})) ReportLogin(true, whole);
    else Log::Warning("[HalvaneBridge] No event_name in payload.");
}

// The first match wins. Exact names come first and the search for "LOGIN" last, so that it takes
// only names that nothing else claimed, and there the code decides about success. A name of failed
// initialisation with a success code, such as "initFail" with "0", is reported as "success", the
// very text that HalvaneBootstrap waits for.
void HalvaneBridge::Dispatch(const std::string& name, const CallbackText& whole) {
    CallbackText payload = whole.Payload();
    bool isSuccess = IsSuccess(whole);
    auto slot = [&] { return payload.ValueOr({"gameSlotId", "game_slot_id", "slot_id", "slotId"}); };
    auto channel = [&] { return payload.ValueOr({"channel", "thirdChannel"}, whole.ValueOr({"channel"})); };
    if (LoginSucceeded.contains(name)) ReportLogin(true, whole);
    else if (LoginFailed.contains(name)) ReportLogin(false, whole);
    else if (InitSucceeded.contains(name) || (InitFailed.contains(name) && isSuccess))
        OnInitSdkResult.RaiseUntilFailure("success");
    else if (InitFailed.contains(name))
        OnInitSdkResult.RaiseUntilFailure(whole.ValueOr({"msg", "message"}, "code=" + whole.ValueOr({"code"}, "?")));
    else if (BindSucceeded.contains(name))
        OnBindResult.RaiseUntilFailure(
            {true, channel(), payload.ValueOr({"account_id", "sdk_account_id", "sdkAccountId"}), "", whole.Text()});
    else if (BindFailed.contains(name))
        OnBindResult.RaiseUntilFailure({false, channel(), "", FailureText(whole), whole.Text()});
    else if (Goods.contains(name)) {
        // Both facts lie in the name: "onVaxoSubFailed" means a subscription and no products,
        // whatever the code says.
        bool isLoaded = name.ends_with("Success");
        GoodsDetailResult result = isLoaded ? ReadGoods(whole) : GoodsDetailResult();
        result.Success = isLoaded;
        result.IsSubscription = name.starts_with("onVaxoSub");
        if (!isLoaded) result.Message = FailureText(whole);
        result.RawJson = whole.Text();
        OnGoodsDetailLoaded.RaiseUntilFailure(result);
    } else if (Storefront.contains(name)) {
        std::string country = Upper(payload.ValueOr({"country_code", "countryCode", "storefront", "country"},
                                                    whole.ValueOr({"country_code", "countryCode"})));
        OnStorefrontResult.RaiseUntilFailure(
            {isSuccess && !country.empty(), country, whole.ValueOr({"msg", "message"}), whole.Text()});
    } else if (name == "onRewardLoadStateChanged")
        OnAdLoadStateChanged.RaiseUntilFailure(
            {slot(), LoadStateOf(payload.ValueOr({"state", "load_state"})), whole.Text()});
    else if (name == "onRewardPlayStateChanged")
        OnAdPlayStateChanged.RaiseUntilFailure({slot(), PlayStateOf(payload.ValueOr({"state", "play_state"})),
                                                whole.ValueOr({"message", "msg"}), whole.Text()});
    else if (Upper(name).find("LOGIN") != std::string::npos) ReportLogin(isSuccess, whole);
    else Log::Info("[HalvaneBridge] Unhandled event_name='{}'", name);
}

// A failed login leaves the account fields and the token empty; only Message and RawJson say more.
void HalvaneBridge::ReportLogin(bool success, const CallbackText& whole) {
    LoginResult result;
    result.Success = success;
    result.RawJson = whole.Text();
    if (success) {
        CallbackText payload = whole.Payload();
        result.SdkAccountId = payload.ValueOr({"account_id", "sdk_account_id", "sdkAccountId", "user_id", "userId"});
        result.CpAccountId = payload.ValueOr({"cp_account_id", "cpAccountId"});
        result.Channel = payload.ValueOr({"channel", "loginChannel", "thirdChannel"});
        result.SdkToken = payload.ValueOr({"sdk_token", "sdkToken"});
        // "true" in any letter case counts; other text, "1" for example, leaves it false.
        result.IsNewAccount = Upper(payload.ValueOr({"is_new_account"})) == "TRUE";
        result.Message = whole.ValueOr({"message", "msg"});
    } else result.Message = FailureText(whole);
    OnLoginResult.RaiseUntilFailure(result);
}

std::string HalvaneBridge::FailureText(const CallbackText& whole) {
    // The platform's own words come first, then those of DescribeErrorCode, then the bare code:
    // "40001" without a describer gives "code=40001", and no code at all gives "code=?". An empty
    // describer would throw when called, hence the test below.
    if (auto message = whole.Value({"msg", "message"})) return *message;
    std::string code = whole.ValueOr({"code"}, "?");
    return code.empty() || code == "?" || !DescribeErrorCode ? "code=" + code : DescribeErrorCode(code);
}

}
