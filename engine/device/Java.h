#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Engine {

// An argument or a result; the first kind is null, or no result.
using JavaValue = std::variant<std::monostate, int, double, bool, std::string>;
using JavaValues = std::vector<JavaValue>;

// The method is missing or has thrown.
class JavaError : public std::runtime_error {
public:
    JavaError(std::string type, const std::string& message) : std::runtime_error(message), type(std::move(type)) {}
    const std::string& Type() const { return type; }

private:
    std::string type;
};

// Carries calls to the phone's activity. What can't be called throws a JavaError.
class IJavaBridge {
public:
    virtual ~IJavaBridge() = default;
    virtual JavaValue Call(std::string_view method, const JavaValues& arguments) = 0;
};

// Stands in for the activity where there is no Java. A game teaches it the methods it calls. What the platform would
// tell later is sent with Messages::Send and arrives in the next frame.
class JavaStandIn : public IJavaBridge {
public:
    using Method = std::function<JavaValue(const JavaValues& arguments)>;
    void Teach(std::string method, Method answer) { methods[std::move(method)] = std::move(answer); }
    JavaValue Call(std::string_view method, const JavaValues& arguments) override;

private:
    std::map<std::string, Method, std::less<>> methods;
};

// Calls the phone's Java side by the names of its methods.
class Java {
public:
    static void SetBridge(std::unique_ptr<IJavaBridge> newBridge);
    static bool IsPresent();

    // Throws a JavaError when the method is missing, has thrown or gives another kind of result.
    static void Call(std::string_view method, const JavaValues& arguments = {});
    static bool CallForFlag(std::string_view method, const JavaValues& arguments = {});
    static std::string CallForText(std::string_view method, const JavaValues& arguments = {});  // null is empty
};

}
