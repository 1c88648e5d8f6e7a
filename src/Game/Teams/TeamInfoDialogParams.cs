namespace Studio.Game;

/// <summary>Parameters of <see cref="TeamInfoDialog"/>.</summary>
public sealed class TeamInfoDialogParams : BaseDialogParams<bool>
{
    public required TeamSummary Team { get; init; }
}
