#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <typeindex>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Reference.h"

namespace Engine {

// A list of operations to call when something happens. They run inside Raise, in the order they were added.
//
//     enemy.Died.Add(this, &Room::OnEnemyDied);     // ends by itself when this room is destroyed
//     enemy.Died.Remove(this, &Room::OnEnemyDied);  // harmless when it was never added
//
// Raise walks the list as it was at that moment, so handlers may add, remove and raise again.
// A handler that throws is logged and the others still run.
template <class... Args>
class Event {
public:
    // The operation is a member function of the owner, or anything callable with the event's arguments.
    template <class Owner, class Operation>
    void Add(Owner* owner, Operation operation) {
        Change().push_back({Ref<Referable>(owner), true, Key(operation), Bind(owner, operation)});
    }
    // For static operations, which have no owner.
    template <class Operation>
    void Add(Operation operation) {
        Change().push_back({nullptr, false, Key(operation), std::function<void(Args...)>(operation)});
    }

    // For what may be set up twice: an equal subscription makes way for this one.
    template <class Owner, class Operation>
    void AddOnce(Owner* owner, Operation operation) {
        Remove(owner, operation);
        Add(owner, operation);
    }
    template <class Operation>
    void AddOnce(Operation operation) {
        Remove(operation);
        Add(operation);
    }

    // Takes away one subscription with the same owner and operation.
    template <class Owner, class Operation>
    void Remove(Owner* owner, Operation operation) {
        RemoveFirst(owner, Key(operation));
    }
    template <class Operation>
    void Remove(Operation operation) {
        RemoveFirst(nullptr, Key(operation));
    }
    // Takes away all subscriptions with the same owner and operation.
    template <class Owner, class Operation>
    void RemoveEvery(Owner* owner, Operation operation) {
        std::erase_if(Change(), [&, key = Key(operation)](const Handler& handler) {
            return handler.owned && handler.owner == owner && handler.key == key;
        });
    }
    void RemoveAll(const Referable* owner) {
        std::erase_if(Change(), [owner](const Handler& handler) { return handler.owned && handler.owner == owner; });
    }
    void Clear() { handlers = nullptr; }
    bool IsEmpty() const { return !handlers || handlers->empty(); }

    void Raise(Args... args) const {
        Walk([&](const Handler& handler) {
            try {
                handler.operation(args...);
            } catch (const std::exception& error) {
                Log::Error("[Event] a handler failed: {}", error.what());
            }
        });
    }
    // The same with one guard around the whole list: the first handler that throws ends the raising.
    void RaiseUntilFailure(Args... args) const {
        try {
            Walk([&](const Handler& handler) { handler.operation(args...); });
        } catch (const std::exception& error) {
            Log::Error("[Event] a handler failed and ended the raising: {}", error.what());
        }
    }

private:
    // Which code a subscription runs: its type, and for functions the function itself.
    struct OperationKey {
        std::type_index type;
        std::array<unsigned char, 16> bytes;
        bool operator==(const OperationKey&) const = default;
    };
    struct Handler {
        Ref<Referable> owner;
        bool owned;
        OperationKey key;
        std::function<void(Args...)> operation;
    };
    using Handlers = std::vector<Handler>;

    template <class Operation>
    static OperationKey Key(const Operation& operation) {
        OperationKey key{typeid(Operation), {}};
        if constexpr (std::is_member_function_pointer_v<Operation> || std::is_pointer_v<Operation>) {
            static_assert(sizeof(Operation) <= sizeof(key.bytes));
            std::memcpy(key.bytes.data(), &operation, sizeof(Operation));
        }
        return key;
    }
    template <class Owner, class Operation>
    static std::function<void(Args...)> Bind(Owner* owner, Operation operation) {
        if constexpr (std::is_member_function_pointer_v<Operation>)
            return [owner, operation](Args... args) { (owner->*operation)(args...); };
        else return operation;
    }
    void RemoveFirst(const Referable* owner, const OperationKey& key) {
        if (!handlers) return;
        Handlers& list = Change();
        for (auto handler = list.begin(); handler != list.end(); ++handler)
            if (handler->key == key && (owner ? handler->owned && handler->owner == owner : !handler->owned)) {
                list.erase(handler);
                return;
            }
    }
    // The list to write to: a copy while somebody walks the present one. Drops owners that are gone.
    Handlers& Change() {
        if (!handlers) handlers = std::make_shared<Handlers>();
        else if (handlers.use_count() > 1) handlers = std::make_shared<Handlers>(*handlers);
        std::erase_if(*handlers, [](const Handler& handler) { return handler.owned && !handler.owner; });
        return *handlers;
    }
    template <class Call>
    void Walk(const Call& call) const {
        std::shared_ptr<Handlers> list = handlers;
        if (!list) return;
        for (const Handler& handler : *list)
            if (!handler.owned || handler.owner) call(handler);
    }

    std::shared_ptr<Handlers> handlers;
};

}
