namespace Studio.Game;

/// <summary>The purse of the Skip-Its, which leads to more of them.</summary>
public sealed class ResourceSkipItWidget : ResourceWidget
{
    public Task OnClicked() => SkipItsShopDialog.Display();

    protected override void Start() => Init(KnownETs.ResourceSkipIts);
}
