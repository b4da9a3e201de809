#pragma once

#include "backend/model/Character.h"
#include "backend/model/DictionaryBase.h"
#include "backend/model/SavedCell.h"

#include <vector>

namespace GameCore::Data::ProfileModel {

class Characters : public DictionaryBase<Character> {
public:
    explicit Characters(Profile& profile);

    /// The one that the character screen shows; null for an id that isn't held.
    const ICell<Character*>& SelectedCharacter() const { return selectedCharacter; }
    /// The ones that the player plays. An id that isn't held gives a locked character.
    const ICell<Character*>& SelectedSurvivor() const { return selectedSurvivor; }
    const ICell<Character*>& SelectedManiac() const { return selectedManiac; }

    void SelectCharacter(int id) { selectedCharacterId.value(id); }
    void SelectSurvivor(int id) { selectedSurvivorId.value(id); }
    void SelectManiac(int id) { selectedManiacId.value(id); }
    void SelectCharacter(const Character& character) { SelectCharacter(character.Id()); }
    void SelectSurvivor(const Character& character) { SelectSurvivor(character.Id()); }
    void SelectManiac(const Character& character) { SelectManiac(character.Id()); }

    /// The ids of all that are held, also of the locked ones that `Get` has created.
    std::vector<int> UnlockedCharacters() const;
    bool HasUnlockedManiac() const;

    void OnSync(const Net::Rest::StateUser& user);
    /// Selects what a new player plays.
    void ResetSelection() { ResetCells(selectedSurvivorId, selectedManiacId); }
    void PrepareBeforeSaving() override;
    void PrepareAfterLoading() override;

private:
    Cell<int> selectedCharacterId{1};
    SavedCell<int> selectedSurvivorId{1};
    SavedCell<int> selectedManiacId{101};
    DerivedCell<Character*> selectedCharacter;
    DerivedCell<Character*> selectedSurvivor;
    DerivedCell<Character*> selectedManiac;
};

} // namespace GameCore::Data::ProfileModel
