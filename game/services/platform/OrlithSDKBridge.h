#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/device/Messages.h"
#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Shares the game from a browser's page. Where there is no such page, requests only reach the log.
class OrlithSDKBridge {
public:
    static void TriggerShare(const std::string& title = "", const std::string& description = "",
                             const std::string& imageUrl = "");
    static void StartListening();
    static void StopListening();

    static inline Event<const std::string&> RawMessage;
    static inline Event<bool> ShareCompleted;  // whether it was shared
};

// Takes the page's messages, as JSON.
class OrlithMessageReceiver : public Component, public IMessageReceiver {
public:
    static constexpr const char* ObjectName = "[Orlith MessageReceiver]";

    void OnCreated() override;
    void OnMessage(std::string_view method, const std::string& json) override;
    void OnOrlithMessage(const std::string& json);
    void OnDestroyed() override { OrlithSDKBridge::StopListening(); }
    BOOST_DESCRIBE_CLASS(OrlithMessageReceiver, (Component), (), (), ())
};

}
