namespace Studio.Game;

/// <summary>Parameters of <see cref="PlayerMenuDialog"/>.</summary>
public sealed class PlayerMenuDialogParams : BaseDialogParams<bool>
{
    public required PlayerProfile Profile { get; init; }
}
