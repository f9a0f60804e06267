#pragma once

namespace Tolvane {

// How the platform behaves. Tests change it.
struct PlatformBehaviour {
    bool answersLogin = true;
    bool hasAds = true;
    float adSeconds = 5;
};

// Answers for the publisher's platform on machines that have none: guest login, storefront, advertisements that are a
// short countdown. It speaks through the same messages, so the game can't tell the difference.
class PlatformStandIn {
public:
    static void Install();

    static inline PlatformBehaviour behaviour;
};

}
