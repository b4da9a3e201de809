/*
 * Passes each message to the streams in turn and shares its text between them. Dispose sets the
 * flag that Log tests before it calls Send, so later messages stop there.
 */
#include "tools/logging/Logger.h"

#include <algorithm>
#include <exception>
#include <optional>
#include <string>
#include <utility>

namespace GameSimulation::Utils {

Logger::Logger(std::vector<std::shared_ptr<LoggerStream>> outputs) : streams(std::move(outputs)) {}

void Logger::AddStream(std::shared_ptr<LoggerStream> stream) { streams.push_back(std::move(stream)); }

void Logger::RemoveStream(const std::shared_ptr<LoggerStream>& stream) {
    const auto found = std::ranges::find(streams, stream);
    if (found != streams.end()) streams.erase(found);
}

void Logger::RemoveAllStreams() { streams.clear(); }

void Logger::Send(const LoggerStream::TextFunction& text, std::span<const LogSettings> flags) const {
    std::optional<std::string> made;
    // Given to each stream in place of text, so the first stream that accepts the message builds
    // it and the later ones get copies.
    const auto once = [&] {
        if (!made) made = text();
        return *made;
    };
    for (const auto& stream : streams) stream->Log(once, flags);
}

void Logger::Dispose() {
    disposed = true;
    std::exception_ptr error;
    // The list is emptied first, so a second Dispose has no streams left. If several throw, the
    // last exception reaches the caller.
    for (const auto& stream : std::exchange(streams, {})) {
        try {
            stream->Dispose();
        } catch (...) {
            error = std::current_exception(); // the others still have lines to write
        }
    }
    if (error) std::rethrow_exception(error);
}

} // namespace GameSimulation::Utils
