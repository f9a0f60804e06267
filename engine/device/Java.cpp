#include "engine/device/Java.h"

namespace Engine {

namespace {

std::unique_ptr<IJavaBridge> bridge;

// Every call passes here, so a missing bridge fails with the same type of error as a missing
// method.
JavaValue CallBridge(std::string_view method, const JavaValues& arguments) {
    if (!bridge) throw JavaError("NoActivity", "there is no activity to call " + std::string(method) + " on");
    return bridge->Call(method, arguments);
}

}

JavaValue JavaStandIn::Call(std::string_view method, const JavaValues& arguments) {
    auto known = methods.find(method);
    if (known == methods.end()) throw JavaError("NoSuchMethodError", "no method " + std::string(method));
    return known->second(arguments);
}

void Java::SetBridge(std::unique_ptr<IJavaBridge> newBridge) { bridge = std::move(newBridge); }
bool Java::IsPresent() { return bridge != nullptr; }
void Java::Call(std::string_view method, const JavaValues& arguments) { CallBridge(method, arguments); }

bool Java::CallForFlag(std::string_view method, const JavaValues& arguments) {
    JavaValue result = CallBridge(method, arguments);
    // Only the kind bool counts, nothing is converted: an int 1 throws, and so does null.
    if (const bool* flag = std::get_if<bool>(&result)) return *flag;
    throw JavaError("ClassCastException", std::string(method) + " gives no flag");
}

std::string Java::CallForText(std::string_view method, const JavaValues& arguments) {
    JavaValue result = CallBridge(method, arguments);
    if (std::string* text = std::get_if<std::string>(&result)) return std::move(*text);
    // Null is a valid answer for a text, unlike for a flag; a number still throws.
    if (std::holds_alternative<std::monostate>(result)) return {};
    throw JavaError("ClassCastException", std::string(method) + " gives no text");
}

}
