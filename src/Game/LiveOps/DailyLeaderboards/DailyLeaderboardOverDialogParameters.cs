/*
 * Carries the prize to DailyLeaderboardOverDialog, names the asset after that class and presets
 * the result to true.
 */
namespace Studio.Game;

/// <summary>Tells how a board has ended.</summary>
public sealed class DailyLeaderboardOverDialogParameters : BaseDialogParams<bool>
{
    public DailyLeaderboardOverDialogParameters()
    {
        AssetName = "UI/DailyLeaderboards/" + nameof(DailyLeaderboardOverDialog);
        Result = true;
    }

    public required DailyBoardPrize Prize { get; init; }
}
