using Studio.Engine;

namespace Studio.Game;

/// <summary>A key that isn't a letter, such as Enter. It ignores small movements of the finger, which would otherwise slide to a letter.</summary>
public sealed class KeyboardButton : GameButton, IDrag
{
    public KeyboardKeyType KeyType;

    public KeyboardButton() => Sound = "ConnectPop1";

    /// <summary>Replaces the previous handler.</summary>
    public void Init(Action<KeyboardButton> onTap) => SetListener(() => onTap(this));

    void IDrag.OnDragBegin(PointerEvent e) { }

    void IDrag.OnDrag(PointerEvent e) { }

    void IDrag.OnDragEnd(PointerEvent e) { }

    public enum KeyboardKeyType
    {
        Letter,
        Delete,
        Zoom,
        Enter,
    }
}
