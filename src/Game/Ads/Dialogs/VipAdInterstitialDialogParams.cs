namespace Studio.Game;

/// <summary>Parameters of <see cref="VipAdInterstitialDialog"/>. The result is true if the player chose Premium.</summary>
/// <param name="advert">The advert to show if the player doesn't subscribe.</param>
public sealed class VipAdInterstitialDialogParams(InterstitialResult advert) : BaseDialogParams<bool>
{
    public InterstitialResult Advert { get; } = advert;
}
