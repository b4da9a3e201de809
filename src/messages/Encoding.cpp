/*
 * Converts messages from and to protobuf's bytes, and tidies what the library leaves in them.
 * Parse fills a new message, cleans it and swaps it into the caller's at the end, so a failure
 * changes nothing. While it runs, the log handler collects the library's complaints in a variable
 * of the thread, and they end up in the exception.
 */
#include "messages/Encoding.h"

#include "engine/core/Log.h"
#include "messages/Fields.h"

#include <limits>
#include <memory>
#include <optional>
#include <stdexcept>
#include <utility>

namespace Messages {
namespace {

/// The protobuf library's error message for the parse on this thread.
thread_local std::optional<std::string> reason;

void TakeLibraryLog(google::protobuf::LogLevel level, const char*, int, const std::string& text) {
    if (reason)
        reason->append(": ").append(text);
    else
        Engine::Log(
            level < google::protobuf::LOGLEVEL_ERROR ? Engine::LogLevel::Warning : Engine::LogLevel::Error,
            text);
}

// Initialising this variable installs the handler for the whole process.
[[maybe_unused]] const auto previousHandler = google::protobuf::SetLogHandler(TakeLibraryLog);

} // namespace

void Parse(Message& message, std::string_view bytes) {
    const std::unique_ptr<Message> parsed(message.New());
    reason.emplace();
    // ParseFromArray takes an int, so a larger size must be refused before the cast.
    const bool isValid = bytes.size() <= std::numeric_limits<int>::max() &&
        parsed->ParseFromArray(bytes.data(), static_cast<int>(bytes.size()));
    // Emptying `reason` before the throw sends later library messages to the engine's log again.
    const std::string said = *std::exchange(reason, std::nullopt);
    if (!isValid)
        throw std::runtime_error(
            "These " + std::to_string(bytes.size()) + " bytes are no " +
            message.GetDescriptor()->full_name() + said);

    ForEachMessage(*parsed, MessageClass(*parsed), [](Message& part, const MessageClass& itsClass) {
        const auto& [type, reflection] = itsClass;
        // Asking for the mutable set may allocate one, hence the check. Joining keys here, before
        // the traversal goes deeper, also spares it the entries that are dropped.
        if (!reflection.GetUnknownFields(part).empty()) reflection.MutableUnknownFields(&part)->Clear();
        for (int i = 0; i < type.field_count(); ++i)
            if (IsMap(*type.field(i))) JoinRepeatedKeys(part, *type.field(i));
    });
    message.GetReflection()->Swap(&message, parsed.get());
}

std::string Encode(const Message& message) {
    std::string bytes;
    if (!message.SerializeToString(&bytes))
        throw std::logic_error(message.GetDescriptor()->full_name() + " is too large to encode");

    // The library writes negative zeros. Looking for their bytes is faster than looking into all fields.
    if (bytes.find(std::string_view("\0\0\0\x80", 4)) != std::string::npos) {
        // A float -0.0 is encoded as 00 00 00 80, and a double ends in the same four bytes, so one
        // search finds both. Other data can contain them too, which merely costs this copy.
        const std::unique_ptr<Message> copy(message.New());
        copy->CopyFrom(message);
        ClearNegativeZeros(*copy);
        copy->SerializeToString(&bytes);
    }
    return bytes;
}

} // namespace Messages
