#pragma once

#include "engine/core/Utf8.h"
#include "game/rules/tables/Table.h"

namespace Tolvane {

using namespace Engine;

// A table of random bonuses, whose rows may have a name besides their id.
template <class Row>
class TermTable : public Table<Row> {
public:
    static const Row* GetByTerm(std::string_view term) {
        static MadeOf<TermTable, NameMap<const Row*>> byTerm([] {
            NameMap<const Row*> rows;
            for (const Row* row : Table<Row>::GetAllRows())
                if (!row->Term.empty()) rows[row->Term] = row;
            return rows;
        });
        auto found = byTerm->find(Utf8::Trim(term));
        return found == byTerm->end() ? nullptr : found->second;
    }
};

}
