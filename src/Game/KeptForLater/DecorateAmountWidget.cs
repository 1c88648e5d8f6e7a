namespace Studio.Game;

/// <summary>Shows the player's amount of the decoration currency as a plain number.</summary>
public sealed class DecorateAmountWidget() : AmountWidget(KnownETs.ResourceDecorate)
{
    public TextLabel? amountLabel;

    protected override TextLabel? Label => amountLabel;
}
