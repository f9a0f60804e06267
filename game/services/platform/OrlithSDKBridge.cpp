/*
 * Passes messages from a browser's page on to the game and writes share requests to the log.
 * StartListening makes the receiver, whose OnMessage hands the JSON to OnOrlithMessage. That
 * raises RawMessage for any text that isn't empty, and ShareCompleted for those that tell how a
 * share ended.
 */
#include "game/services/platform/OrlithSDKBridge.h"

#include "engine/core/IgnoreCase.h"
#include "engine/core/JsonValue.h"
#include "engine/scene/ComponentType.h"
#include "game/services/Lasting.h"
#include "game/services/platform/CallbackText.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(OrlithMessageReceiver)

namespace {

// Looks for the words anywhere in the text, so "shareFailed" matches "fail". The words must be in
// small letters, because just the text is converted.
bool SaysOneOf(std::string text, std::initializer_list<std::string_view> words) {
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return std::ranges::any_of(words, [&](std::string_view word) { return text.find(word) != text.npos; });
}

}

void OrlithSDKBridge::TriggerShare(const std::string& title, const std::string& description,
                                   const std::string& imageUrl) {
    // The receiver has to exist before a request is made, or an answer would find nobody.
    StartListening();
    JsonBuilder request;
    request.BeginRecord();
    auto add = [&](const char* name, const std::string& text) {
        if (text.empty()) return;
        request.Name(name);
        request.Write(text);
    };
    add("title", title);
    add("description", description);
    add("imageUrl", imageUrl);
    request.End();
    Log::Info("[OrlithSDK] triggerShare: {}", request.Text(-1));
}

void OrlithSDKBridge::StartListening() {
    // Being static, the holder is built on the first call, and later calls use the same one.
    static Lasting<OrlithMessageReceiver> receiver(OrlithMessageReceiver::ObjectName);
    receiver.Get();
}

void OrlithSDKBridge::StopListening() { Log::Info("[OrlithSDK] StopListening"); }

void OrlithMessageReceiver::OnCreated() { Log::Info("[OrlithSDK] StartListening: {}", ObjectName); }

void OrlithMessageReceiver::OnMessage(std::string_view method, const std::string& json) {
    if (method == "OnOrlithMessage") OnOrlithMessage(json);
}

void OrlithMessageReceiver::OnOrlithMessage(const std::string& json) {
    if (json.empty()) return;
    OrlithSDKBridge::RawMessage.Raise(json);
    // RawMessage has already gone out, so its listeners also get messages without these two marks;
    // ShareCompleted needs both.
    if (json.find("orlith_sdk_v2") == json.npos || json.find("orlith_sdk_event") == json.npos) return;
    CallbackText message(json);
    std::string type = message.ValueOr({"eventType"});
    if (EqualsIgnoringCase(type, "shareSuccess")) {
        std::vector<CallbackText> data = message.Objects("data");
        if (data.empty()) data.push_back(message.Payload());
        // If the data turns out to be the whole message, there was no object to read, and the
        // share counts as not completed even though the type says success.
        bool isObject = data.front().Text() != message.Text();  // a "status" beside the data says nothing
        OrlithSDKBridge::ShareCompleted.Raise(isObject && data.front().ValueOr({"status"}) == "1");
    } else if (SaysOneOf(type, {"fail", "cancel", "error"})) OrlithSDKBridge::ShareCompleted.Raise(false);
}

}
