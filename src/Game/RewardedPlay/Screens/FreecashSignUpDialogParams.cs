namespace Studio.Game;

/// <summary>Parameters of <see cref="FreecashSignUpDialog"/>.</summary>
public sealed class FreecashSignUpDialogParams : BaseDialogParams<bool>
{
    public FreecashSignUpDialogParams() => IsSystemDialog = true;

    /// <summary>Where in the game the dialog was opened.</summary>
    public required string Source { get; init; }
}
