using Studio.Engine;

namespace Studio.Game;

/// <summary>Reports when the player starts and stops dragging the scroll view on the same object.</summary>
public sealed class ScrollRectExtended : Component
{
    public event Action? onBeginDrag;

    public event Action? onEndDrag;

    public ScrollView View => field ??= GetComponent<ScrollView>()!;

    protected override void Awake()
    {
        View.DragBegan += () => onBeginDrag?.Invoke();
        View.DragEnded += () => onEndDrag?.Invoke();
    }
}
