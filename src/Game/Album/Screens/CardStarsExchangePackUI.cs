using Studio.Engine;

namespace Studio.Game;

/// <summary>An offer for stars.</summary>
public sealed class CardStarsExchangePackUI : Component
{
    /// <summary>There while the stars suffice; else it is the other one.</summary>
    public Button ExchangeButton = null!;
    public Button ExchangeButtonDisabled = null!;
    public List<TextLabel> CostAmountText = [];
    public ProgressBar Progress = null!;
}
