using Studio.Engine;

namespace Studio.Game;

/// <summary>A field to type in that tells its owner when the player is done.</summary>
[LayoutName("InputField")]
public sealed class TextInput : InputField
{
    /// <summary>Set by the owner.</summary>
    public Action? OnKeyboardSubmit { get; set; }

    protected override void Awake()
    {
        base.Awake();
        Submitted += _ => OnKeyboardSubmit?.Invoke();
    }
}
