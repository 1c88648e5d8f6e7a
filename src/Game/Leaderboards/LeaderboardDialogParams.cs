namespace Studio.Game;

/// <summary>Which board everybody stands on.</summary>
public sealed class LeaderboardDialogParams : BaseDialogParams<bool>
{
    public string LeaderboardName { get; init; } = "";
}
