namespace Studio.Game;

/// <summary>Shows one player to another.</summary>
public sealed class PlayerDetailsDialogParams : BaseDialogParams<bool>
{
    public PlayerDetailsDialogParams() => AssetName = "UI/Profiles/" + nameof(PlayerDetailsDialog);

    public required PlayerProfile Profile { get; init; }
}
