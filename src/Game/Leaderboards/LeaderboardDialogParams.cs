namespace Studio.Game;

/// <summary>Parameters of <see cref="LeaderboardDialog"/>.</summary>
public sealed class LeaderboardDialogParams : BaseDialogParams<bool>
{
    public string LeaderboardName { get; init; } = "";
}
