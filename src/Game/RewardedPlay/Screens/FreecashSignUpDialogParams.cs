namespace Studio.Game;

/// <summary>Invites the player to sign up with the outside partner that pays players out.</summary>
public sealed class FreecashSignUpDialogParams : BaseDialogParams<bool>
{
    public FreecashSignUpDialogParams() => IsSystemDialog = true;

    /// <summary>Where the invitation came from.</summary>
    public required string Source { get; init; }
}
