namespace Studio.Game;

/// <summary>Asks whether the player wants an advert or Premium. The answer is true for Premium.</summary>
/// <param name="advert">What the player is to see else.</param>
public sealed class VipAdInterstitialDialogParams(InterstitialResult advert) : BaseDialogParams<bool>
{
    public InterstitialResult Advert { get; } = advert;
}
