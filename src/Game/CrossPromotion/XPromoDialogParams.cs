namespace Studio.Game;

/// <summary>Parameters of <see cref="XPromoDialog"/>.</summary>
public sealed class XPromoDialogParams : BaseDialogParams<bool>
{
    public required XPromo XPromo { get; init; }
}
