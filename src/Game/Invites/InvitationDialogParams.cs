namespace Studio.Game;

/// <summary>Parameters of <see cref="InvitationDialog"/>. The result is whether the player wants to play.</summary>
public sealed class InvitationDialogParams : BaseDialogParams<bool>
{
    public required PlayerProfile Inviter { get; init; }
}
