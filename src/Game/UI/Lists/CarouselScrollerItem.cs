using Studio.Engine;

namespace Studio.Game;

/// <summary>An entry of a carousel.</summary>
public class CarouselScrollerItem : BaseScrollerCellView<CarouselScrollerItemData>
{
    /// <summary>Asks the carousel to load everything anew.</summary>
    public Action? OnRefreshNeeded { get; set; }

    public CanvasGroup CanvasGroup => field ??= SceneObject.GetOrAddComponent<CanvasGroup>();

    public RectTransform RectT => Transform;

    /// <summary>Which data the entry shows.</summary>
    public int ItemIndex { get; internal set; }
}
