#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

namespace GameCore::UI {

enum class PriorityOfPopupDialog { VeryLow, Low, Normal, High, VeryHigh, StandbyScreen, ErrorDialog };

/// Chooses a dialog's default texts, such as "PD_ErrorOfQuit_Header", and the default actions of its buttons.
enum class PopupType {
    Standby,
    StandbyOfConnectionToServer,
    StandbyOfProcessingRequestToStore,
    StandbyOfProcessingRequestToYoomoney,
    Error,
    ErrorOfAds,
    ErrorOfNoConnection,
    ErrorOfBreakConnection,
    ErrorOfGameVersion,
    ErrorOfReloadServer,
    ErrorOfServerUpdate,
    ErrorOfQuit,
    ErrorOfBrokenPartner,
    SimpleDialog,
    SimpleDialogOfQuit,
    SimpleDialogOfQuitMatch,
    SimpleDialogOfNewVersion,
    HelpOfLevel,
    HelpOfRank,
    Unique,
};

/// In the quit dialogs `ButtonNegative` is the one that leaves.
enum class ButtonType { ButtonExit, ButtonPositive, ButtonNegative };

/// What a caller puts in place of a dialog's default texts and actions. Every button also closes the dialog.
struct DialogOverrides {
    std::optional<std::string> header{};
    std::optional<std::string> description{};
    std::map<ButtonType, std::string> buttonLabels{};
    std::map<ButtonType, std::function<void()>> actions{};
};

/// Identifies a dialog.
enum class Guid : unsigned {};

} // namespace GameCore::UI
