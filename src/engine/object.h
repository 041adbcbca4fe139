#pragma once

#include <cstddef>
#include <type_traits>
#include <utility>

namespace engine {

// Base of everything that is shared: nodes, widgets, screens, scenes. The count starts at one and belongs to the
// Ref that make<T>() returns, so a constructor may already hand out references to `this`.
class Object
{
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    void retain() const noexcept { ++references; }
    void release() const noexcept
    {
        if (--references > 0) return;
        references = 1 << 30;   // a destructor may hand out references to `this` once more
        delete this;
    }

protected:
    Object() = default;
    virtual ~Object() = default;

private:
    mutable int references = 1;
};

template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : target(object) { hold(); }
    Ref(const Ref& other) : target(other.target) { hold(); }
    Ref(Ref&& other) noexcept : target(std::exchange(other.target, nullptr)) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : target(other.get())
    {
        hold();
    }
    ~Ref()
    {
        if (target) target->release();
    }
    Ref& operator=(Ref other) noexcept
    {
        std::swap(target, other.target);
        return *this;
    }

    T* get() const { return target; }
    T* operator->() const { return target; }
    T& operator*() const { return *target; }
    operator T*() const { return target; }

    // Takes over the count that a new object is born with.
    static Ref adopt(T* object)
    {
        Ref result;
        result.target = object;
        return result;
    }

private:
    void hold() const
    {
        if (target) target->retain();
    }
    T* target = nullptr;
};

template <class T, class... Args>
Ref<T> make(Args&&... args)
{
    return Ref<T>::adopt(new T(std::forward<Args>(args)...));
}

}  // namespace engine
