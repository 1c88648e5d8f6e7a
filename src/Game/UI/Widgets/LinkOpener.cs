using Studio.Engine;

namespace Studio.Game;

/// <summary>Opens the web page of a link that is clicked in the label on the same object.</summary>
public sealed class LinkOpener : Component, IPointerClick
{
    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (GetComponent<Label>()?.LinkAt(e.Position) is { } link)
        {
            WebPage.Open(link);
        }
    }

    protected override void Start()
    {
        if (GetComponent<TextLabel>() is { } label)
        {
            label.SkipRaycastDisable = true;
            label.IsTouchable = true;
        }
    }
}
