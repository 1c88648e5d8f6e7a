namespace Studio.Game;

/// <summary>Asks what to do with a member of the player's team.</summary>
public sealed class EditTeamMemberDialogParams : BaseDialogParams<bool>
{
    public required TeamMember Member { get; init; }

    public required PlayerProfile Profile { get; init; }
}
