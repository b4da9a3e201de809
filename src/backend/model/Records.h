#pragma once

/// The records that fill the profile. Their generated header is large, and most screens need none of it.
namespace GameCore::Net::Rest {

class StateCharacter;
class StateDailyQuest;
class StateItem;
class StateMain;
class StateUpgrade;
class StateUser;
class StateUser_StateDailyBonus;
class StateUser_StateSpecialOffer;
class StateWorkbench;

} // namespace GameCore::Net::Rest
