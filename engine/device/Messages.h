#pragma once

#include <string>
#include <string_view>

namespace Engine {

// A component that answers messages from outside.
class IMessageReceiver {
public:
    virtual ~IMessageReceiver() = default;
    virtual void OnMessage(std::string_view method, const std::string& text) = 0;
};

// Texts from outside the game, such as a platform's answers. They go to the receivers on the first active object of the
// given name, one at a time, at the start of the next frame; never inside the call that caused them. Without such an
// object they are dropped.
class Messages {
public:
    static void Send(std::string object, std::string method, std::string text);  // from any thread

private:
    friend class Application;
    friend class Device;
    static void Deliver();
    static void Forget();
};

}
