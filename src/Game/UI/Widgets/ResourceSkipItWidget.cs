namespace Studio.Game;

/// <summary>The purse for Skip-Its. A tap on it offers more of them.</summary>
public sealed class ResourceSkipItWidget : ResourceWidget
{
    public Task OnClicked() => SkipItsShopDialog.Display();

    protected override void Start() => Init(KnownETs.ResourceSkipIts);
}
