namespace Studio.Game;

/// <summary>The player's coins as a plain number.</summary>
public sealed class CoinAmountWidget() : AmountWidget(KnownETs.Gems)
{
    public TextLabel? coinAmountLabel;

    protected override TextLabel? Label => coinAmountLabel;
}
