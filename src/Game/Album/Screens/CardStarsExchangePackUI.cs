using Studio.Engine;

namespace Studio.Game;

/// <summary>A pack that can be bought with stars.</summary>
public sealed class CardStarsExchangePackUI : Component
{
    /// <summary>The button that exchanges stars. Shown if the player has enough.</summary>
    public Button ExchangeButton = null!;
    public Button ExchangeButtonDisabled = null!;
    public List<TextLabel> CostAmountText = [];
    public ProgressBar Progress = null!;

    /// <summary>The gems included with the pack.</summary>
    public TextLabel GemsText = null!;
}
