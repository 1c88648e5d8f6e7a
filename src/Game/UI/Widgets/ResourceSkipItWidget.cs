namespace Studio.Game;

/// <summary>The purse of the skips.</summary>
public sealed class ResourceSkipItWidget : ResourceWidget
{
    public void OnClicked() => SkipItsShopDialog.Display().WrapErrors();

    protected override void Start() => Init(KnownETs.ResourceSkipIts);
}
