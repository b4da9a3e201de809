/*
 * Reads and writes typed values in the engine's preferences. The Stored types hold just a key and
 * perhaps a fallback, so their constants share no state but the preferences, and each read looks
 * the key up afresh.
 */
#include "services/kit/PlayerPrefsStorage.h"

#include "engine/core/Preferences.h"
#include "services/sdk/IInstallInfo.h"

namespace QuendryKit::PlayerPrefsStorage {

using Engine::Preferences;

// The fallback stands in for an absent key only; a stored empty text is returned as it is.
std::string StoredText::value() const {
    return Preferences::Current().GetText(key).value_or(std::string(fallback));
}

void StoredText::value(const std::optional<std::string>& v) const {
    Preferences& preferences = Preferences::Current();
    v ? preferences.SetText(key, *v) : preferences.Delete(key);
    preferences.Save();
}

// Hides the base's getter and isn't virtual: read through a StoredText reference, a country would
// give the plain stored text. An empty stored text counts as no country here.
std::string StoredCountry::value() const {
    const std::string stored = StoredText::value();
    return stored.empty() ? Sdk::IInstallInfo::Current().Region() : stored;
}

int StoredNumber::value() const { return Preferences::Current().GetInt(key).value_or(fallback); }

void StoredNumber::value(int v) const {
    Preferences::Current().SetInt(key, v);
    Preferences::Current().Save();
}

// An absent key reads as false, as does any number other than 1.
bool StoredFlag::value() const { return Preferences::Current().GetInt(key) == 1; }

void StoredFlag::value(bool v) const {
    Preferences::Current().SetInt(key, v ? 1 : 0);
    Preferences::Current().Save();
}

void ClearAll() {
    Preferences::Current().DeleteAll();
    Preferences::Current().Save();
}

} // namespace QuendryKit::PlayerPrefsStorage
