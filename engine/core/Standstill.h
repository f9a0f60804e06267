#pragma once

namespace Engine {

// Game time stands still as long as anybody has one of these, whatever its scale:
//
//     std::optional<Standstill> standstill;  // a pause begins with emplace() and ends with reset()
class Standstill {
public:
    Standstill();
    ~Standstill();
    Standstill(const Standstill&) = delete;
};

}
