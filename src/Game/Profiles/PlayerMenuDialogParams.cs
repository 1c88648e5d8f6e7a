namespace Studio.Game;

/// <summary>Asks what is to be done about another player.</summary>
public sealed class PlayerMenuDialogParams : BaseDialogParams<bool>
{
    public required PlayerProfile Profile { get; init; }
}
