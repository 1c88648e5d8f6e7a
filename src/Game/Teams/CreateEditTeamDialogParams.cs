namespace Studio.Game;

/// <summary>Parameters of <see cref="CreateEditTeamDialog"/>.</summary>
public sealed class CreateEditTeamDialogParams : BaseDialogParams<bool>
{
    /// <summary>Null for a new team.</summary>
    public Team? ExistingTeam { get; init; }
}
