namespace Studio.Game;

/// <summary>Shows one player to another.</summary>
public sealed class PlayerDetailsDialogParams : BaseDialogParams<bool>
{
    public required PlayerProfile Profile { get; init; }
}
