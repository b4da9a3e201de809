#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>
#include <variant>

namespace Engine {

/// An operation whose end a routine can wait for, such as another routine or a pooled timer.
class Awaitable {
public:
    virtual ~Awaitable() = default;
    virtual bool finished() const = 0;
};

struct NextFrame {};
struct EndOfFrame {};
struct FixedStep {};
/// Seconds of game time.
struct Seconds {
    float count;
};

/// What a routine's last yield waits for. A runner that doesn't support this kind of wait resumes the routine
/// at its next turn.
using Wait = std::variant<NextFrame, EndOfFrame, FixedStep, Seconds, std::shared_ptr<Awaitable>>;

/// A coroutine that yields what it waits for, and is resumed later:
///
///     Engine::Routine Blink(std::shared_ptr<Lamp> lamp) {
///         while (lamp->broken()) {
///             lamp->Toggle();
///             co_yield Engine::Seconds{0.5f};
///         }
///     }
///
/// It doesn't run by itself: a runner resumes it. It takes its arguments by value, since they outlive
/// the call, and is a function or a lambda without captures, since a lambda's captures do not.
class [[nodiscard]] Routine {
public:
    struct promise_type;

    Routine() = default;
    Routine(Routine&& other) noexcept : frame(std::exchange(other.frame, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept;
    /// A routine that is dropped from inside its own run ends at its next yield.
    ~Routine() { Drop(); }

    explicit operator bool() const { return frame != nullptr; }

    /// Runs to the next yield and returns true, or to the end and returns false. Rethrows an exception that
    /// ends the routine. Does nothing if the routine is running or has ended.
    bool Resume();

    const Wait& waitsFor() const;

private:
    explicit Routine(std::coroutine_handle<promise_type> handle) : frame(handle) {}
    void Drop() noexcept;

    std::coroutine_handle<promise_type> frame;
};

struct Routine::promise_type {
    Wait wait;
    std::exception_ptr error;
    bool running = false;
    bool dropped = false;

    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    std::suspend_always yield_value(Wait next) {
        wait = std::move(next);
        return {};
    }
    template <class T>
    std::suspend_always yield_value(std::shared_ptr<T> next) {
        wait = std::shared_ptr<Awaitable>(std::move(next));
        return {};
    }
};

} // namespace Engine
