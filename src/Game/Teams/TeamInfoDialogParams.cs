namespace Studio.Game;

/// <summary>Shows what everybody may know of a team.</summary>
public sealed class TeamInfoDialogParams : BaseDialogParams<bool>
{
    public TeamInfoDialogParams() => AssetName = "UI/Teams/" + nameof(TeamInfoDialog);

    public required TeamSummary Team { get; init; }
}
