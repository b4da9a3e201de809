#pragma once

#include "tools/logging/LoggerStream.h"

#include <functional>
#include <initializer_list>
#include <memory>
#include <span>
#include <vector>

namespace GameSimulation::Utils {

/// The logger of the match logic, which passes each message to its output streams.
///
///     logger.Log([&] { return "Healed by " + player.name(); }, {LogSettings::Items, LogSettings::High});
class Logger {
public:
    explicit Logger(std::vector<std::shared_ptr<LoggerStream>> outputs);

    void AddStream(std::shared_ptr<LoggerStream> stream);
    void RemoveStream(const std::shared_ptr<LoggerStream>& stream);
    void RemoveAllStreams(); ///< without disposing them

    /// `text` is a function without arguments. It is called once, and only if a stream accepts the message.
    template <class TextFunction>
    void Log(const TextFunction& text, std::initializer_list<LogSettings> flags = {}) const {
        if (!Disabled && !disposed) Send(std::ref(text), flags);
    }
    bool Disabled = false;

    /// Disposes the streams. Messages are ignored from then on.
    void Dispose();
    bool Disposed() const { return disposed; }

private:
    void Send(const LoggerStream::TextFunction& text, std::span<const LogSettings> flags) const;

    std::vector<std::shared_ptr<LoggerStream>> streams;
    bool disposed = false;
};

} // namespace GameSimulation::Utils
