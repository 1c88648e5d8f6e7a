using Studio.Engine;

namespace Studio.Game;

/// <summary>The shop row that opens the dialog for promotion codes.</summary>
public sealed class ShopCodeRow : Component
{
    public Task OnClicked() => GetComponentInParent<ShopDialog>()?.OnPromoCodeTapped() ?? Task.CompletedTask;
}
