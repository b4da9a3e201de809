/*
 * Supplies the sound names as compile-time constants, together with helpers that choose or fill
 * some of them by map or character. A plain name can go straight to AudioManager, which finds the
 * clip by this text. A name with a placeholder has to be filled first, as GetBackgroundMusic does
 * with a map's word, because AudioManager passes names on as they are.
 */
#pragma once

#include "config/Map.h"

#include <string>
#include <string_view>

/// The names of all sounds. Patterns are filled with `Engine::Format`: by a character's prefix, an item's
/// tag, a kind of door, a map's word, or for steps a prefix and a surface.
namespace GameCore::AudioList {

// For music, this text is compared with the clip's own name, so a value changed here has to change
// in the clip too. PlayBackground throws for a name that no track has.
inline constexpr std::string_view BackgroundMain = "menu_background_music";
// Filled by GetBackgroundMusic: the map Bunker gives the word "bunker" and so
// "game_bunker_background_music".
inline constexpr std::string_view BackgroundBattle = "game_{0}_background_music";
inline constexpr std::string_view MenuClick = "menu_click";
inline constexpr std::string_view MenuClickError = "menu_blocked";
inline constexpr std::string_view MenuError = "menu_error";
inline constexpr std::string_view MenuSuccess = "menu_success";
inline constexpr std::string_view MenuAction = "menu_action";
inline constexpr std::string_view MenuBuyItem = "menu_buy_item";
inline constexpr std::string_view MenuBuySkill = "menu_buy_skill";
inline constexpr std::string_view MenuItemDrag = "menu_item_drag";
inline constexpr std::string_view MenuItemDrop = "menu_item_drop";
inline constexpr std::string_view MenuItemFly = "menu_item_fly";
inline constexpr std::string_view MenuCharNewLevel = "menu_new_level";
inline constexpr std::string_view MenuUserNewLevel = "user_new_level";
inline constexpr std::string_view RewardWinSurvivor = "rewards_win_surv";
inline constexpr std::string_view RewardLooseSurvivor = "rewards_loose_surv";
inline constexpr std::string_view RewardWinManiac = "rewards_win_man";
inline constexpr std::string_view RewardLooseManiac = "rewards_loose_man";
inline constexpr std::string_view RewardAppear = "rewards_reward_appear";
inline constexpr std::string_view LobbyPlayerEnter = "lobby_player_enter";
inline constexpr std::string_view LobbyPlayerEnterName = "lobby_player_enter_name";
inline constexpr std::string_view LobbyPlayerLeave = "lobby_player_leave";
inline constexpr std::string_view LobbyStart = "lobby_start";
inline constexpr std::string_view GamePlayerEmotionUse = "game_emotion";
inline constexpr std::string_view GameAbilityUse = "game_ability_issue";
inline constexpr std::string_view GamePlayerStatusChange = "game_player_status_change";
inline constexpr std::string_view GamePlayerCaughtMan = "game_player_caught_cage_man";
inline constexpr std::string_view GamePlayerCaughtWoman = "game_player_caught_cage_woman";
inline constexpr std::string_view GameHitPlayerMiss = "game_hit_player_miss";
inline constexpr std::string_view GameHitPlayerDodge = "game_hit_player_dodge";
inline constexpr std::string_view GameHeal = "game_heal";
inline constexpr std::string_view GameTeleportStart = "game_teleport_start";
inline constexpr std::string_view GameItemThrow = "game_item_throw";
// The tag goes in the middle: a tag "x" gives "game_item_x_hit" here and "game_item_x_hit_start"
// from the next pattern.
inline constexpr std::string_view GameItemHit = "game_item_{0}_hit";
inline constexpr std::string_view GameItemHitStart = "game_item_{0}_hit_start";
inline constexpr std::string_view GameItemHitFireloop = "game_item_{0}_hit_fireloop";
inline constexpr std::string_view GameItemUse = "game_item_{0}_use";
// With the prefixes of GetCharacterString, id 101 gives "maniac_hit" and id 102 gives
// "cultist_hit".
inline constexpr std::string_view ManiacHit = "{0}_hit";
inline constexpr std::string_view ManiacCriticalHit = "{0}_critical_hit";
inline constexpr std::string_view ManiacDamage = "{0}_take_damage";
inline constexpr std::string_view ManiacSmite = "{0}_smite";
inline constexpr std::string_view ManiacDetected = "{0}_detected";
inline constexpr std::string_view ScreamFear = "{0}_fear";
inline constexpr std::string_view ScreamPain = "{0}_pain";
// The same text as ManiacDamage, so with the same prefix both lead to the same sound.
inline constexpr std::string_view ScreamTakeDamage = "{0}_take_damage";
inline constexpr std::string_view ScreamStun = "{0}_stun";
inline constexpr std::string_view Heartbeat = "game_heartbeat";
inline constexpr std::string_view Bonfire = "bonfire_loop";
// AudioManager recognises steps by the "_foot_" in the clip's name and lets them carry farther, to
// a scaled distance of 4500 instead of 3000. A pattern without this part would give steps the
// shorter range.
inline constexpr std::string_view Steps = "{0}_foot_{1}";
inline constexpr std::string_view GeneratorSparks = "game_generator_sparks";
inline constexpr std::string_view GeneratorRepairAction = "game_repair_generator";
inline constexpr std::string_view GeneratorExplosionRepair = "game_repair_generator_explosion";
inline constexpr std::string_view GeneratorRepaired = "game_notification_generator_repaired";
inline constexpr std::string_view GeneratorWork = "game_generator_work";
inline constexpr std::string_view GeneratorHit = "game_hit_generator";
inline constexpr std::string_view GeneratorExplosionHit = "game_break_generator_explosion";
inline constexpr std::string_view CageBreak = "game_cage_break";
inline constexpr std::string_view CageOpen = "game_cage_open";
inline constexpr std::string_view CageClose = "game_cage_close";
// From here to GateBreakVillage each event has one name per GateType, and GetMapGateType tells
// which of the two suits a map.
inline constexpr std::string_view GateUnlockBunker = "game_unlock_gate_bigdoor";
inline constexpr std::string_view GateUnlockVillage = "game_unlock_gate_oldgate";
inline constexpr std::string_view GateOpenBunker = "game_gate_open_bigdoor";
inline constexpr std::string_view GateOpenVillage = "game_gate_open_oldgate";
inline constexpr std::string_view GateHitBunker = "door_metal_hit";
inline constexpr std::string_view GateHitVillage = "door_gate_hit";
inline constexpr std::string_view GateBreakBunker = "game_break_gate_bigdoor";
inline constexpr std::string_view GateBreakVillage = "game_break_gate_oldgate";
inline constexpr std::string_view DoorOpen = "door_{0}_open";
inline constexpr std::string_view DoorClose = "door_{0}_close";
inline constexpr std::string_view DoorHit = "door_{0}_hit";
inline constexpr std::string_view DoorBreak = "door_{0}_out";
inline constexpr std::string_view DoorCollide = "door_{0}_crash";

// Follows from the map alone: Village and City have the Village gate, and every other value falls
// back to Bunker.
enum class GateType { Bunker, Village };

// Returns a string of its own because the name is put together on each call. An unknown map isn't
// rejected here; it shows only when the name is looked up.
std::string GetBackgroundMusic(Data::Maps::Map map);
GateType GetMapGateType(Data::Maps::Map map);
// Both return an empty text for an unknown argument.
std::string_view GetMapString(Data::Maps::Map map);
// The result points to a string literal, so it stays valid for the whole run and needn't be
// copied.
std::string_view GetCharacterString(int charId);

} // namespace GameCore::AudioList
