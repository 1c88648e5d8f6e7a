namespace Studio.Game;

/// <summary>Asks what a team is to be like.</summary>
public sealed class CreateEditTeamDialogParams : BaseDialogParams<bool>
{
    /// <summary>Null for a new team.</summary>
    public Team? ExistingTeam { get; init; }
}
