/*
 * Holds the characters by id and turns the selected ids into pointers to them. Syncing fills the
 * characters that the backend names and leaves the others, and the selection, as they are.
 */
#include "backend/model/Characters.h"

#include "messages/clientProtocol.pb.h"
#include "reactive/operators/Map.h"

namespace GameCore::Data::ProfileModel {

Characters::Characters(Profile& profile)
    : DictionaryBase([&profile](int id) { return std::make_shared<Character>(id, profile); }) {
    // Creates a missing character, so the played ones are never null: before the first sync, id
    // 101 gives a locked one.
    const auto get = [this](int id) { return &Get(id); };
    selectedCharacter = Map(selectedCharacterId, [this](int id) { return Find(id); });
    selectedSurvivor = Map(selectedSurvivorId, get);
    selectedManiac = Map(selectedManiacId, get);
}

std::vector<int> Characters::UnlockedCharacters() const {
    std::vector<int> ids;
    for (const Character* character : GetAll()) ids.push_back(character->Id());
    return ids;
}

// The unlocked test matters, since a selected maniac is held even while locked.
bool Characters::HasUnlockedManiac() const {
    return GetFirstMatch([](const Character& c) { return c.Role() == Role::Maniac && c.Unlocked().value(); });
}

void Characters::OnSync(const Net::Rest::StateUser& user) { Fill(user.characters()); }

void Characters::PrepareBeforeSaving() {
    SaveCells(selectedSurvivorId, selectedManiacId);
    DictionaryBase::PrepareBeforeSaving();
}

void Characters::PrepareAfterLoading() {
    // Characters come first, so that listeners of the selection find them restored.
    DictionaryBase::PrepareAfterLoading();
    RestoreCells(selectedSurvivorId, selectedManiacId);
}

} // namespace GameCore::Data::ProfileModel
