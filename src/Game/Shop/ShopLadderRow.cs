using Studio.Engine;

namespace Studio.Game;

/// <summary>The shop row that opens the progressive offer.</summary>
public sealed class ShopLadderRow : Component
{
    public Task OnClicked() => ProgressiveIAPDialog.Display(auto: false);
}
