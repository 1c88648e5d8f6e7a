namespace Studio.Game;

/// <summary>Asks whether the player takes a turn back.</summary>
public sealed class UndoPowerupDialogParameters : BaseDialogParams<bool>
{
    public required bool ForceFree { get; init; }

    public required int Cost { get; init; }
}
