namespace Studio.Game;

/// <summary>Shows who has invited the player. The answer tells whether they want to play.</summary>
public sealed class InvitationDialogParams : BaseDialogParams<bool>
{
    public required PlayerProfile Inviter { get; init; }
}
