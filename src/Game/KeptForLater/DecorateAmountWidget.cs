namespace Studio.Game;

/// <summary>What the player has to decorate with, as a plain number.</summary>
public sealed class DecorateAmountWidget() : AmountWidget(KnownETs.ResourceDecorate)
{
    public TextLabel? amountLabel;

    protected override TextLabel? Label => amountLabel;
}
