using Studio.Engine;

namespace Studio.Game;

/// <summary>An input field that notifies its owner when the player submits the text.</summary>
[LayoutName("InputField")]
public sealed class TextInput : InputField
{
    /// <summary>Called when the player submits the text.</summary>
    public Action? OnKeyboardSubmit { get; set; }

    protected override void Awake()
    {
        base.Awake();
        Submitted += _ => OnKeyboardSubmit?.Invoke();
    }
}
