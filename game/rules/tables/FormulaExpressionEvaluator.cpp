/*
 * Evaluates a formula while reading it, without building a tree. Each parsing method handles one
 * level of binding and calls the next tighter one for its operands; a bracket leads from the
 * tightest level back to the loosest. They share the unread rest of the text, which each step
 * shortens from the front. A mistake is thrown from any depth and becomes an error code in
 * TryEvaluate().
 */
#include "game/rules/tables/FormulaExpressionEvaluator.h"

#include <charconv>
#include <cmath>
#include <stdexcept>
#include <utility>

namespace Tolvane {

namespace {

class FormulaParseException : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The cast matters: a char may be negative for letters beyond ASCII, and std::isspace is undefined
// for such values.
bool IsSpace(char letter) { return std::isspace(static_cast<unsigned char>(letter)); }
bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }
bool IsLetter(char letter) { return std::isalpha(static_cast<unsigned char>(letter)) || letter == '_'; }

// One operation for each level of binding, the loosest first.
class Parser {
public:
    Parser(std::string_view rest, const FormulaExpressionEvaluator::Variables& variables)
        : rest(rest), variables(variables) {}

    double ParseAll() {
        SkipSpace();
        if (rest.empty()) throw FormulaParseException("formula_empty");
        double value = ParseSum();
        // The levels stop at the first sign they don't know, so a leftover as in "2 3" or "1)"
        // shows up only here.
        if (!rest.empty()) throw FormulaParseException("formula_trailing_chars");
        return value;
    }

private:
    double ParseSum() {
        double value = ParseProduct();
        while (true) {
            // The loop groups from the left: 10-4-3 is 6-3, thus 3.
            if (Take('+')) value += ParseProduct();
            else if (Take('-')) value -= ParseProduct();
            else return value;
        }
    }

    double ParseProduct() {
        double value = ParsePower();
        while (true) {
            if (Take('*')) value *= ParsePower();
            else if (Take('/')) {
                double divisor = ParsePower();
                // Checked before dividing, as a double would quietly become infinite or NaN.
                if (divisor == 0) throw FormulaParseException("division_by_zero");
                value /= divisor;
            } else return value;
        }
    }

    double ParsePower() {
        double base = ParseSigned();
        // The exponent calls this method again, which groups from the right: 2^3^2 is 2^9, thus
        // 512. It may have a sign of its own: 2^-1 is 0.5.
        return Take('^') ? std::pow(base, ParsePower()) : base;
    }

    double ParseSigned() {
        while (Take('+')) {
        }
        // Calls itself so that signs can be repeated: --3 is 3.
        return Take('-') ? -ParseSigned() : ParsePrimary();
    }

    double ParsePrimary() {
        if (rest.empty()) throw FormulaParseException("formula_unexpected_end");
        if (Take('(')) {
            double value = ParseSum();
            if (!Take(')')) throw FormulaParseException("formula_expected_rparen");
            return value;
        }
        if (IsDigit(rest.front()) || rest.front() == '.') return ParseNumber();
        if (IsLetter(rest.front())) return ParseName();
        throw FormulaParseException("formula_unexpected_char");
    }

    double ParseNumber() {
        bool hasPoint = false;
        // Takes one point at most: "1.2.3" stops after 1.2, and ".3" is left over as an error.
        // Exponents aren't known either, so "1e5" fails behind the 1.
        std::string_view digits = TakeWhile(
            [&](char letter) { return IsDigit(letter) || (letter == '.' && !std::exchange(hasPoint, true)); });
        if (digits == ".") throw FormulaParseException("formula_invalid_number");
        double value = 0;
        std::from_chars(digits.data(), digits.data() + digits.size(), value);
        return value;
    }

    double ParseName() {
        std::string_view name = TakeWhile([](char letter) { return IsLetter(letter) || IsDigit(letter); });
        // Names must match exactly, capitals included. The map's std::less<> lets it search by a
        // view without making a string.
        auto found = variables.find(name);
        if (found == variables.end()) throw FormulaParseException("formula_unknown_var:" + std::string(name));
        return found->second;
    }

    bool Take(char sign) {
        if (rest.empty() || rest.front() != sign) return false;
        rest.remove_prefix(1);
        // Skipping the space behind every token means that the parsing methods can look at the
        // front of the rest directly.
        SkipSpace();
        return true;
    }
    template <class Condition>
    std::string_view TakeWhile(Condition isWanted) {
        std::size_t length = 0;
        while (length < rest.size() && isWanted(rest[length])) ++length;
        std::string_view taken = rest.substr(0, length);
        rest.remove_prefix(length);
        SkipSpace();
        return taken;
    }
    void SkipSpace() {
        while (!rest.empty() && IsSpace(rest.front())) rest.remove_prefix(1);
    }

    std::string_view rest;
    const FormulaExpressionEvaluator::Variables& variables;
};

}

bool FormulaExpressionEvaluator::TryEvaluate(std::string_view formula, const Variables& variables, double& result,
                                             std::string& error) {
    // A failure leaves 0 here, not the caller's earlier value.
    result = 0;
    error.clear();
    try {
        result = Parser(formula, variables).ParseAll();
        return true;
    } catch (const FormulaParseException& problem) {
        error = problem.what();
        return false;
    }
}

double FormulaExpressionEvaluator::EvaluateOrDefault(std::string_view formula, const Variables& variables,
                                                     double otherwise) {
    double result = 0;
    std::string error;
    return TryEvaluate(formula, variables, result, error) ? result : otherwise;
}

}
