#pragma once

#include <string_view>

namespace Tolvane {

// Some things are measured in a process that has done nothing else. ./bench starts itself again with the task's name.
// False for what is no task.
bool DoTask(std::string_view task);

}
