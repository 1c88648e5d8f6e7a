using Studio.Engine;

namespace Studio.Game;

/// <summary>An offer for stars.</summary>
public sealed class CardStarsExchangePackUI : Component
{
    /// <summary>The button that trades stars, shown while they suffice.</summary>
    public Button ExchangeButton = null!;
    public Button ExchangeButtonDisabled = null!;
    public List<TextLabel> CostAmountText = [];
    public ProgressBar Progress = null!;

    /// <summary>The gems that come with the pack.</summary>
    public TextLabel GemsText = null!;
}
