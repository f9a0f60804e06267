#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <type_traits>

namespace Engine {

class Referable;

// What a reference really holds: a small note that outlives the object and says whether it still exists.
struct Life {
    Referable* object = nullptr;
    std::uint32_t holders = 0;
    bool exists = true;
};

// Base of everything that references may point to. Main thread only.
class Referable {
public:
    Referable();
    virtual ~Referable();
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;

    // A number that no other object ever had or will have.
    std::int64_t InstanceId() const { return instanceId; }

    // False from the moment of destruction on, although running code may still finish.
    bool Exists() const { return life->exists; }

    Life* GetLife() const { return life; }

protected:
    void SetExists(bool exists) { life->exists = exists; }

private:
    Life* life;
    std::int64_t instanceId;
};

[[noreturn]] void ThrowEmptyReference(const char* type);

// A reference that may be kept for as long as one likes: it reads as empty once its object is destroyed.
// Using an empty one throws; the engine logs that and goes on with the next component.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : pointer(object), life(LifeOf(object)) { Hold(); }
    Ref(const Ref& other) : pointer(other.pointer), life(other.life) { Hold(); }
    Ref(Ref&& other) noexcept : pointer(other.pointer), life(other.life) {
        other.pointer = nullptr;
        other.life = nullptr;
    }
    template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Ref(const Ref<U>& other)
        : pointer(other.Stale()), life(other.GetLife()) {
        Hold();
    }
    ~Ref() { Release(); }

    Ref& operator=(const Ref& other) {
        Ref copy(other);
        return *this = std::move(copy);
    }
    Ref& operator=(Ref&& other) noexcept {
        std::swap(pointer, other.pointer);
        std::swap(life, other.life);
        return *this;
    }

    T* Get() const { return life && life->exists ? pointer : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return Checked(); }
    T& operator*() const { return *Checked(); }

    // Two references are equal when they were made for the same object, also after its destruction.
    // Compare with nullptr, or test the reference itself, to learn whether the object still exists.
    bool operator==(const Ref& other) const { return life == other.life; }
    bool operator==(const T* object) const { return Get() == object; }
    bool operator==(std::nullptr_t) const { return Get() == nullptr; }

    Life* GetLife() const { return life; }
    // The pointer as it was stored, destroyed or not. For conversions only.
    T* Stale() const { return pointer; }

private:
    static Life* LifeOf(T* object) {
        if (!object) return nullptr;
        if constexpr (std::is_base_of_v<Referable, T>) return object->GetLife();
        else return dynamic_cast<const Referable*>(object)->GetLife();
    }
    T* Checked() const {
        T* object = Get();
        if (!object) ThrowEmptyReference(typeid(T).name());
        return object;
    }
    void Hold() {
        if (life) ++life->holders;
    }
    void Release() {
        if (life && --life->holders == 0 && !life->object) delete life;
    }

    T* pointer = nullptr;
    Life* life = nullptr;
};

}

template <class T>
struct std::hash<Engine::Ref<T>> {
    std::size_t operator()(const Engine::Ref<T>& reference) const {
        return std::hash<const void*>()(reference.GetLife());
    }
};
