using Studio.Engine;

namespace Studio.Game;

/// <summary>The way from the shop to the ladder of free and bought steps.</summary>
public sealed class ShopLadderRow : Component
{
    public Task OnClicked() => ProgressiveIAPDialog.Display(auto: false);
}
