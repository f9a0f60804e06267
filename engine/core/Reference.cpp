#include "engine/core/Reference.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <string>

namespace Engine {

Referable::Referable() : life(new Life{this}) {
    static std::int64_t lastId = 0;
    instanceId = ++lastId;
}

Referable::~Referable() {
    life->exists = false;
    life->object = nullptr;
    if (life->holders == 0) delete life;
}

void ThrowEmptyReference(const char* type) {
    std::unique_ptr<char, decltype(&std::free)> readable(abi::__cxa_demangle(type, nullptr, nullptr, nullptr),
                                                         &std::free);
    throw std::runtime_error("reference to a missing " + std::string(readable ? readable.get() : type));
}

}
