#include "reactive/detail/Listener.h"

#include "reactive/streams/Reactor.h"

#include <utility>

namespace Quillmoss {

void ReactionBase::Unshare() {
    if (!listener || listener->holders == 1) return;
    const auto call = [](void* shared, const void* value) {
        static_cast<ReactionBase*>(shared)->get()->Call(value);
    };
    const auto destroy = [](void* shared) { static_cast<ReactionBase*>(shared)->~ReactionBase(); };
    Listener* const own = Listener::Make(sizeof(ReactionBase), call, destroy);
    new (own->callable()) ReactionBase(std::move(*this));
    *this = ReactionBase(own);
}

Listener* Listener::Make(std::size_t callableSize, Function call, Destructor destroy) {
    const std::size_t size = sizeof(Listener) + callableSize;
    return ::new (Pooled::operator new(size)) Listener(call, destroy, size);
}

Listener::Listener(Function call, Destructor destroy, std::size_t block)
    : function(call), destructor(destroy), size(static_cast<std::uint32_t>(block)) {
    Retain();
}

void Listener::operator delete(Listener* listener, std::destroying_delete_t) {
    const std::size_t size = listener->size;
    listener->~Listener();
    Pooled::operator delete(listener, size);
}

void Listener::Forget() {
    if (destructor) destructor(callable());
    Release();
}

void Listener::Dispose() {
    if (reactor) reactor->Remove(*this);
}

void Listener::Silence() {
    function = [](void*, const void*) {};
    Dispose();
}

} // namespace Quillmoss
