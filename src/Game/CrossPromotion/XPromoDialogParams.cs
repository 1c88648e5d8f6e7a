namespace Studio.Game;

/// <summary>Asks for a recommendation of another game.</summary>
public sealed class XPromoDialogParams : BaseDialogParams<bool>
{
    public required XPromo XPromo { get; init; }
}
