using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells when a finger begins and ends to drag the scroll view on the same object.</summary>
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
