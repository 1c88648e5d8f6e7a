using Studio.Engine;

namespace Studio.Game;

/// <summary>The way from the shop to promotion codes.</summary>
public sealed class ShopCodeRow : Component
{
    public Task OnClicked() => GetComponentInParent<ShopDialog>()?.OnPromoCodeTapped() ?? Task.CompletedTask;
}
