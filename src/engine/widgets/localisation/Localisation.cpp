/*
 * Looks texts up by term in the current language and then in English, from tables that are read on
 * first use and kept from then on. A change of language loads the new table first, then stores the
 * name, then raises the two events, so listeners already get the new texts.
 */
#include "engine/widgets/localisation/Localisation.h"

#include "engine/core/Resources.h"
#include "engine/widgets/localisation/TermTable.h"

#include <map>

namespace Engine::Localisation {
namespace {

const TermTable& TableOf(std::string_view name) {
    static std::map<std::filesystem::path, TermTable> tables;
    const auto folder = Resources::folder() / "languages" / name;
    // A table whose constructor throws isn't inserted, so a later call reads the folder again.
    return tables.try_emplace(folder, folder).first->second;
}

std::string& currentLanguage() {
    static std::string name(English);
    return name;
}

} // namespace

const std::string& language() { return currentLanguage(); }

void language(std::string_view name) {
    TableOf(name); // throws before anything has changed
    if (name == language()) return;
    currentLanguage() = name;
    retranslating().Raise();
    languageChanged().Raise();
}

std::optional<std::string> Translate(std::string_view term) {
    auto text = TableOf(language()).Find(term);
    return text ? text : TableOf(English).Find(term);
}

const std::vector<std::string>& terms() { return TableOf(English).terms(); }

Event<>& retranslating() {
    static Event<> event;
    return event;
}

Event<>& languageChanged() {
    static Event<> event;
    return event;
}

} // namespace Engine::Localisation
