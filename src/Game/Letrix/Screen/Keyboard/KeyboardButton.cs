using Studio.Engine;

namespace Studio.Game;

/// <summary>A key that types no letter. A finger may wobble on it without sliding off to a letter.</summary>
public sealed class KeyboardButton : GameButton, IDrag
{
    public KeyboardKeyType KeyType;

    public KeyboardButton() => Sound = "ConnectPop1";

    /// <summary>Takes the place of whoever was told of taps before.</summary>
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
