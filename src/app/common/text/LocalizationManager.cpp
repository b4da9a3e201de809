/*
 * Offers one fixed table of languages with lookups by name, code or device language, and keeps
 * labels up to date when the language changes. The table is built on first use and lives until the
 * program ends, so the lookups can return pointers and references into it. `Bind` stores its
 * subscription in a component on the label's own object, which ties the two lifetimes together.
 */
#include "app/common/text/LocalizationManager.h"

#include "engine/core/Contains.h"
#include "engine/core/Languages.h"
#include "engine/core/NotCloned.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/localisation/Localisation.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/streams/Stream.h"

#include <algorithm>

namespace GameCore::UI::LocalizationManager {
namespace {

/// Ends a label's binding when the label is destroyed.
class LabelBinding final : public Engine::Component {
public:
    Engine::NotCloned<ConnectionCollector> connections;

private:
    bool needsFrames() const override { return false; }
};

const LanguageData* FindLanguage(const std::function<bool(const LanguageData&)>& matches) {
    // A span over the static table, so the address returned below stays valid after this local is
    // gone.
    const auto locales = Locales();
    const auto found = std::ranges::find_if(locales, matches);
    return found == locales.end() ? nullptr : &*found;
}

const LanguageData& OrDefault(const LanguageData* language) {
    // Relies on the table having at least one language.
    return language ? *language : Locales().front();
}

} // namespace

std::span<const LanguageData> Locales() {
    static const auto locales = [] {
        std::vector<LanguageData> all;
        // The only device language that chooses an entry is the one equal to its name.
        for (const auto& [name, code] : Engine::Languages) all.push_back({name, code, {name}});
        return all;
    }();
    return locales;
}

const LanguageData& GetLanguageDataByCode(std::string_view code) {
    return OrDefault(FindLanguage([code](const LanguageData& language) { return language.Code == code; }));
}

const LanguageData* GetLanguageDataByName(std::string_view name) {
    return FindLanguage([name](const LanguageData& language) { return language.Name == name; });
}

const LanguageData& GetLanguageData(std::string_view systemLanguage) {
    return OrDefault(FindLanguage([systemLanguage](const LanguageData& language) {
        return Engine::Contains(language.Languages, systemLanguage);
    }));
}

std::string_view GetLanguageCode(std::string_view systemLanguage) {
    return GetLanguageData(systemLanguage).Code;
}

Subscription OnLanguageChange(std::function<void()> action) {
    static EmptyStream changes;
    // Registered once, at the first call, and shared by the listeners of `changes`. It is declared
    // after the stream it sends to, so it is also destroyed before it.
    static const auto relay = Engine::Localisation::languageChanged().Add([] { changes.Send(); });
    return changes.Listen(std::move(action));
}

// `getLocalization` runs again at each change, so it must look up its text anew, and whatever it
// captures must live as long as the binding.
void Bind(const Engine::Handle<Engine::TextLabel>& label, std::function<std::string()> getLocalization) {
    auto binding = label->object()->Get<LabelBinding>();
    if (!binding) binding = label->object()->Add<LabelBinding>();
    // Ends the previous binding first. Otherwise both would write to the label at the next change,
    // and the old text could win.
    binding->connections->Dispose();

    const auto show = [label, getLocalization = std::move(getLocalization)] {
        label->text(getLocalization());
    };
    OnLanguageChange(show).AddTo(*binding->connections);
    show();
}

} // namespace GameCore::UI::LocalizationManager
