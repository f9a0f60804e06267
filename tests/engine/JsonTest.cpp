/*
 * Writes described structs as JSON, reads them back, and feeds the reader texts that are odd,
 * broken or damaged. The structs below list their members through BOOST_DESCRIBE_CLASS, and that
 * list decides what is written and in which order. The reader has two answers to trouble: a
 * well-formed object whose values do not fit leaves the defaults in place, and a text that is not
 * a proper JSON object throws JsonError.
 */
#include <gtest/gtest.h>

#include <bit>
#include <random>

#include "engine/core/Json.h"

namespace Engine {

enum class Rarity { Common, Rare = 3 };

struct Slot {
    std::int64_t id = -1;
    std::string name = "empty";
    bool operator==(const Slot&) const = default;
    BOOST_DESCRIBE_CLASS(Slot, (), (id, name), (), ())
};

// Most defaults differ from zero, so a member that reading wrongly resets shows up when the result
// is compared with a fresh Bag.
struct Bag {
    int size = 5;
    float weight = 0.1f;
    Rarity rarity = Rarity::Rare;
    bool isOpen = true;
    std::vector<Slot> slots = {{1, "a"}};
    std::vector<bool> flags;
    std::shared_ptr<Slot> best;
    std::optional<std::uint64_t> owner;
    BOOST_DESCRIBE_CLASS(Bag, (), (size, weight, rarity, isOpen, slots, flags, best, owner), (), ())
};

struct BigBag : Bag {
    std::uint8_t pockets = 2;
    BOOST_DESCRIBE_CLASS(BigBag, (Bag), (pockets), (), ())
};

struct Tree {
    std::vector<Tree> children;
    BOOST_DESCRIBE_CLASS(Tree, (), (children), (), ())
};

TEST(JsonTest, WritesMembersInDeclaredOrder) {
    BigBag bag;
    bag.flags = {true, false};
    bag.best = std::make_shared<Slot>(Slot{std::numeric_limits<std::int64_t>::max(), "灯\n\"\xFF"});
    bag.owner = std::numeric_limits<std::uint64_t>::max();
    std::string text = Json::Write(bag);
    // Both 64-bit limits must keep all their digits, which a detour through double would lose. The
    // stray byte FF comes out as U+FFFD; that sign has a literal of its own because raw strings do
    // not translate escapes.
    EXPECT_EQ(text, R"({"size":5,"weight":0.1,"rarity":3,"isOpen":true,"slots":[{"id":1,"name":"a"}],)"
                    R"("flags":[true,false],"best":{"id":9223372036854775807,"name":"灯\n\")"
                    "\uFFFD"
                    R"("},"owner":18446744073709551615,"pockets":2})");

    // A byte order mark and indentation must not disturb reading.
    BigBag copy = Json::Read<BigBag>("\xEF\xBB\xBF" + Json::WriteIndented(bag));
    EXPECT_EQ(Json::Write(copy), text);
}

TEST(JsonTest, FloatsReadBackToTheSameBits) {
    std::mt19937 random(1);
    for (int i = 0; i < 200'000; ++i) {
        float value = std::bit_cast<float>(static_cast<std::uint32_t>(random()));
        if (!std::isfinite(value)) continue;
        std::vector<float> back = Json::Read<std::vector<float>>(Json::Write(std::vector<float>{value}));
        // Comparing bits also tells -0 from 0, which == would not.
        ASSERT_EQ(std::bit_cast<std::uint32_t>(back.at(0)), std::bit_cast<std::uint32_t>(value)) << value;
    }
}

// Unknown names, null, wrong types and numbers out of range are skipped. 2147483648, for example,
// is one more than an int holds, so size stays 5.
TEST(JsonTest, WhatDoesNotFitKeepsTheDefault) {
    for (const char* text : {
             "",
             " \n",
             "null",
             "{}",
             R"({"unknown":[1,{"size":3}]})",
             R"({"size":null,"slots":null,"weight":null})",
             R"({"size":"7","weight":"1","isOpen":1,"slots":{},"rarity":"Rare"})",
             R"({"size":2147483648})",
             R"({"size":1e30,"weight":1e300})",
             R"({"size":-99999999999999999999,"owner":-1})",
             R"({"Size":1})",
         }) {
        Bag bag = Json::Read<Bag>(text);
        EXPECT_EQ(Json::Write(bag), Json::Write(Bag())) << text;
    }
    // A null in a list still takes its place, as a default Slot.
    EXPECT_EQ(Json::Read<Bag>(R"({"slots":[null,{"id":4}]})").slots, (std::vector<Slot>{{-1, "empty"}, {4, "empty"}}));
}

TEST(JsonTest, BrokenTextsAreReported) {
    // A reader that goes one call deeper for each bracket without a limit would run out of stack
    // here.
    std::string deep(1'000'000, '[');
    std::string deepRecords = "{}";
    for (int i = 0; i < 1000; ++i) deepRecords = R"({"children":[)" + deepRecords + "]}";
    const std::string texts[] = {
        "{",
        "}",
        "[1,2",
        R"({"size":})",
        R"({"size":5)",
        R"({"size":5,})",
        R"({"size" 5})",
        R"({size:5})",
        "{'size':5}",
        R"({"size":5} x)",
        R"({"size":05})",
        R"({"size":+5})",
        R"({"size":NaN})",
        R"({"size":1e99999})",
        R"({"size":0x10})",
        "{\"name\":\"\xC3(\"}",
        "{\"name\":\"\xED\xA0\x80\"}",
        R"({"name":"\ud800"})",
        "{\"name\":\"a\nb\"}",
        R"({"name":"\x"})",
        R"({"name":"open)",
        std::string("{\0}", 3),
        std::string(1, '\0'),
        "\xFF\xFE{",
        "KRV:AAAA",
        "5",
        "[]",
        "\"text\"",
        deep,
        deep + std::string(1'000'000, ']'),
        deepRecords,
    };
    for (const std::string& text : texts) {
        // Tree knows neither size nor name, so the second read shows that skipped values are
        // checked as strictly as wanted ones.
        EXPECT_THROW(Json::Read<Bag>(text), JsonError) << text.substr(0, 40);
        EXPECT_THROW(Json::Read<Tree>(text), JsonError) << text.substr(0, 40);
    }
}

// Every beginning of a good text, and every text with one byte changed, is either read or refused.
TEST(JsonTest, DamagedTextsNeverCrash) {
    BigBag bag;
    bag.best = std::make_shared<Slot>();
    std::string good = Json::Write(bag);
    for (std::size_t i = 0; i < good.size(); ++i) {
        // An empty text counts as readable, so the beginning of length 0 is replaced by a lone
        // brace.
        EXPECT_THROW(Json::Read<Bag>(good.substr(0, i) + (i == 0 ? "{" : "")), JsonError) << i;
        for (int byte = 0; byte < 256; ++byte) {
            std::string damaged = good;
            damaged[i] = static_cast<char>(byte);
            // Some changes leave good JSON, so both outcomes pass; any other exception leaves the
            // loop and fails the test.
            try {
                Json::Read<BigBag>(damaged);
            } catch (const JsonError&) {
            }
        }
    }
}

}
