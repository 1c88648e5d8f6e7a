using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Selects one part of the time tool's offset, such as the days. The value can be typed or changed in steps.</summary>
public sealed class TimeOffsetSelector : Component
{
    /// <summary>The maximum value. Higher ones could exceed the range of valid dates.</summary>
    private const int Most = 3650;

    /// <summary>The name of the time unit.</summary>
    public TextLabel Unit = null!;

    public InputField Input = null!;
    public TextLabel OuterLeftText = null!;
    public TextLabel OuterRightText = null!;

    private TimeTestDialog _dialog = null!;
    private int _outerLeft = -10;
    private int _outerRight = 10;

    public int Value
    {
        get;
        set
        {
            field = value;
            ShowValue();
        }
    }

    public void Init(TimeTestDialog dialog, int outerRight, int outerLeft)
    {
        (_dialog, _outerRight, _outerLeft) = (dialog, outerRight, outerLeft);
        OuterRightText.Text = outerRight.ToString("+0", CultureInfo.InvariantCulture);
        OuterLeftText.Text = outerLeft.ToString(CultureInfo.InvariantCulture);
        Input.Blurred += TakeTyped;
    }

    /// <summary>Updates the displayed value, unless the developer is typing.</summary>
    private void ShowValue()
    {
        string text = Value.ToString(CultureInfo.InvariantCulture);
        if (!Input.IsFocused && Input.Text != text)
        {
            Input.Text = text;
        }
    }

    /// <summary>
    /// Applies the entered number when typing is complete. Applying it earlier would, for example, first move the game by 2 days on the way to 28.
    /// Invalid input is discarded.
    /// </summary>
    private void TakeTyped()
    {
        string text = Input.Text;
        int value = 0;
        if ((text.Length == 0 || int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value)) && value != Value)
        {
            Change(value);
        }

        ShowValue();
    }

    private void PressOuterLeft() => Change(Value + _outerLeft);

    private void PressInnerLeft() => Change(Value - 1);

    private void PressInnerRight() => Change(Value + 1);

    private void PressOuterRight() => Change(Value + _outerRight);

    private void Change(int value)
    {
        Value = Math.Clamp(value, -Most, Most);
        _dialog.SaveOffset();
    }
}
