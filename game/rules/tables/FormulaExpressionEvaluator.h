#pragma once

#include <map>
#include <string>
#include <string_view>

namespace Tolvane {

// Works out formulas of tables: + - * / ^, brackets, numbers and names. A sign binds tighter than a power, so -2^2 is
// 4, and powers group from the right.
class FormulaExpressionEvaluator {
public:
    using Variables = std::map<std::string, double, std::less<>>;

    // The error is a short code such as "division_by_zero" or "formula_unknown_var:speed".
    static bool TryEvaluate(std::string_view formula, const Variables& variables, double& result, std::string& error);
    static double EvaluateOrDefault(std::string_view formula, const Variables& variables, double otherwise);
};

}
