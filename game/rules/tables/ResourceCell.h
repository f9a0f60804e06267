#pragma once

#include <string>
#include <string_view>

namespace Tolvane {

// The name of a resource out of a cell with its path: "Models\Parcel.xml" is "Models/Parcel" for the ending ".xml".
std::string ReadResourceName(std::string_view cell, std::string_view ending);

}
