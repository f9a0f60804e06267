#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <vector>

namespace Tolvane {

enum class TermEntryKind { Unknown = 0, Attribute = 1, Buff = 2 };
BOOST_DESCRIBE_ENUM(TermEntryKind, Unknown, Attribute, Buff)

// A random bonus of a weapon or a piece of gear, as it is saved.
struct TermEntry {
    TermEntryKind Kind = TermEntryKind::Unknown;
    int TermId = 0;         // the attribute or the buff it raises
    int Value = 0;          // in the attribute's own unit
    int TalentQuality = 0;  // of the place it was rolled for; 0 for weapons

    // The attribute that grows with it, also through a buff; 0 for none.
    int AttributeIndexId() const;
    // Early saves named a row of the weapons' bonus table instead.
    void NormalizeLegacyIfNeeded();

    bool operator==(const TermEntry&) const = default;
    BOOST_DESCRIBE_CLASS(TermEntry, (), (Kind, TermId, Value, TalentQuality), (), ())
};

}
