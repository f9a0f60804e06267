/*
 * Declares the start of the platform as static members, so there is one state and one pair of
 * events for the whole game.
 */
#pragma once

#include <string>

#include "engine/core/Event.h"

namespace Tolvane {

using namespace Engine;

class HalvaneSdkConfig;

// Starts the publisher's platform, once.
class HalvaneBootstrap {
public:
    static void Initialize(const HalvaneSdkConfig* config);
    static bool IsInitialized() { return state == State::Ready; }
    // Also true once it is ready, not only while the answer is awaited.
    static bool IsRequested() { return state != State::Idle; }
    // What it was started with, or would be; empty without any settings.
    static const HalvaneSdkConfig* Config();

    static inline Event<> OnInitialized;
    // Carries the reason; the state is Idle by then, so Initialize can be called again.
    static inline Event<const std::string&> OnInitFailed;

private:
    enum class State { Idle, Requested, Ready };
    static void Request(const HalvaneSdkConfig& config);
    static void StartExtras(const HalvaneSdkConfig& config);
    static void HandleInitSdkResult(const std::string& message);
    static void Refuse(const std::string& reason);

    static inline State state = State::Idle;
    static inline Ref<const HalvaneSdkConfig> accepted;
};

}
