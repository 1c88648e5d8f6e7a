namespace Studio.Game;

/// <summary>Shows the player's coins as a plain number.</summary>
public sealed class CoinAmountWidget() : AmountWidget(KnownETs.Gems)
{
    public TextLabel? coinAmountLabel;

    protected override TextLabel? Label => coinAmountLabel;
}
