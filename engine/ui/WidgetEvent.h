#pragma once

#include "engine/core/Event.h"

namespace Engine {

// What a component implements so that templates can name it as a listener.
template <class... Args>
class IWidgetListener {
public:
    virtual ~IWidgetListener() = default;
    virtual void OnWidgetEvent(Args... args) = 0;
};

// An event with two lists of listeners: those that templates name, and those that code adds.
//
//     <Button><Clicked listeners="../Closer; #Sound"/></Button>
//     button.Clicked.Add(this, &Page::OnCloseClicked);
//
// Copies of an object start with the authored listeners alone.
template <class... Args>
class WidgetEvent {
public:
    WidgetEvent() = default;
    WidgetEvent(const WidgetEvent& other) : listeners(other.listeners) {}
    WidgetEvent& operator=(const WidgetEvent& other) {
        listeners = other.listeners;
        return *this;
    }

    template <class Owner, class Operation>
    void Add(Owner* owner, Operation operation) {
        added.Add(owner, operation);
    }
    template <class Owner, class Operation>
    void AddOnce(Owner* owner, Operation operation) {
        added.AddOnce(owner, operation);
    }
    // Takes away every equal one.
    template <class Owner, class Operation>
    void Remove(Owner* owner, Operation operation) {
        added.RemoveEvery(owner, operation);
    }
    // Leaves the authored ones.
    void RemoveAll() { added.Clear(); }

    void Raise(Args... args) const {
        Event<Args...> authored;
        for (const auto& listener : listeners)
            if (listener)
                authored.Add(dynamic_cast<Referable*>(listener.Get()),
                             [listener](Args... values) { listener->OnWidgetEvent(values...); });
        authored.Raise(args...);
        added.Raise(args...);
    }

private:
    std::vector<Ref<IWidgetListener<Args...>>> listeners;
    Event<Args...> added;
    BOOST_DESCRIBE_CLASS(WidgetEvent, (), (), (), (listeners))
};

}
