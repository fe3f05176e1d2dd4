// Reference-counted objects.
//
// `Make<T>(...)` creates an object that lives as long as somebody holds a Ref to it. An object created in
// any other way (a member, a local, a static, `new` by its owner) belongs to its owner alone: Refs to it
// are allowed and never delete it. Copying an object copies neither its count nor its identity.
//
// A plain pointer is lent: it stays valid while the owner keeps the object. Whoever holds one across
// frames takes a Weak instead and asks it each time.
#pragma once

#include <atomic>
#include <concepts>
#include <cstddef>
#include <memory>
#include <type_traits>
#include <utility>

template <class T>
class Ref;
template <class T>
class Weak;
template <class T, class... Args>
Ref<T> Make(Args&&... args);

class Object {
public:
    Object() = default;
    Object(const Object&) {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object();

    void Keep() const { keepers_.fetch_add(1, std::memory_order_relaxed); }
    void Drop() const;
    int Keepers() const { return keepers_.load(std::memory_order_relaxed); }

private:
    template <class T, class... Args>
    friend Ref<T> Make(Args&&... args);
    template <class T>
    friend class Weak;

    // Tells Weak handles whether the object has ended, and outlives the object.
    struct Life {
        std::atomic<bool> ended{false};
    };
    std::shared_ptr<Life> SharedLife() const;

    mutable std::atomic<int> keepers_{0};
    bool counted_ = false;  // made by Make: dies with its last keeper
    mutable std::shared_ptr<Life> life_;
};

// Keeps an object alive.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) {
        if (object_) object_->Keep();
    }
    Ref(const Ref& other) : Ref(other.object_) {}
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}
    ~Ref() {
        if (object_) object_->Drop();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    // Lends the object. A temporary Ref can't, since the object may die with it: use Pooled.
    operator T*() const& { return object_; }
    operator T*() const&& = delete;
    explicit operator bool() const { return object_ != nullptr; }
    bool operator==(const Ref& other) const { return object_ == other.object_; }
    template <class U>
    bool operator==(U* other) const {
        return object_ == other;
    }
    bool operator==(std::nullptr_t) const { return object_ == nullptr; }

private:
    T* object_ = nullptr;
};

template <class T, class... Args>
Ref<T> Make(Args&&... args) {
    T* object = new T(std::forward<Args>(args)...);
    static_cast<Object*>(object)->counted_ = true;
    return Ref<T>(object);
}

// Points to an object while it exists, and is null afterwards. Main thread only.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(T* object) : object_(object) {
        if (object) life_ = static_cast<const Object*>(object)->SharedLife();
    }
    Weak(const Ref<T>& object) : Weak(object.get()) {}

    T* get() const { return life_ && !life_->ended ? object_ : nullptr; }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }
    bool operator==(const T* other) const { return get() == other; }

private:
    T* object_ = nullptr;
    std::shared_ptr<Object::Life> life_;
};

// Holds objects until the end of the frame (main thread), or until the main thread takes them over (worker
// threads). One for each thread.
class ReleasePool {
public:
    static ReleasePool& OfThisThread();

    void Hold(Ref<Object> object);
    void Drain();

    // A worker sets its objects aside under a number; the main thread takes them over just before it runs the
    // completion of that work.
    void SetAside(int session);
    static void TakeOver(int session);

private:
    std::shared_ptr<void> held_;
};

// Lends a new object until the end of the frame, unless somebody keeps it.
template <class T>
T* Pooled(Ref<T> object) {
    if (object) ReleasePool::OfThisThread().Hold(Ref<Object>(object.get()));
    return object.get();
}
