using Studio.Engine;

namespace Studio.Game;

/// <summary>An item of a carousel.</summary>
public class CarouselScrollerItem : BaseScrollerCellView<CarouselScrollerItemData>
{
    /// <summary>Asks the carousel to reload all items.</summary>
    public Action? OnRefreshNeeded { get; set; }

    public CanvasGroup CanvasGroup => field ??= SceneObject.GetOrAddComponent<CanvasGroup>();

    public RectTransform RectT => Transform;

    /// <summary>The index of the data that the item shows.</summary>
    public int ItemIndex { get; internal set; }
}
