#include "services/common/Texts.h"

#include "engine/core/text/Format.h"

#include <ctime>

namespace GameCore::Texts {

std::string CookDateTimeString(Engine::LocalTime time) {
    const auto midnight = std::chrono::floor<std::chrono::days>(time);
    const std::chrono::year_month_day date(midnight);
    const std::chrono::hh_mm_ss clock(time - midnight);
    return Engine::Format(
        "{0}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}",
        static_cast<int>(date.year()),
        static_cast<unsigned>(date.month()),
        static_cast<unsigned>(date.day()),
        clock.hours().count(),
        clock.minutes().count(),
        clock.seconds().count());
}

std::optional<Engine::LocalTime> ParseDateTime(const std::string& text) {
    std::tm parts{};
    const char* const end = strptime(text.c_str(), "%Y-%m-%d %H:%M:%S", &parts);
    if (!end || *end) return std::nullopt;
    return Engine::LocalTime(std::chrono::seconds(timegm(&parts)));
}

} // namespace GameCore::Texts
