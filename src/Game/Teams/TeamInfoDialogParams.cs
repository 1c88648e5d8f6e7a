namespace Studio.Game;

/// <summary>Shows what everybody may know of a team.</summary>
public sealed class TeamInfoDialogParams : BaseDialogParams<bool>
{
    public required TeamSummary Team { get; init; }
}
