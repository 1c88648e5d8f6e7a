namespace Studio.Engine;

/// <summary>Shows progress. The bar is animated to each new value.</summary>
public class ProgressBar : Component
{
    /// <summary>The filled part.</summary>
    public Panel Bar = null!;

    /// <summary>The text on the bar.</summary>
    public Label? Label;

    /// <summary>The length of the animation to a new value.</summary>
    public float Seconds = 0.4f;

    [TemplateField] private float _value;
    private Tween? _motion;

    /// <summary>The progress from 0 to 1.</summary>
    public float Value
    {
        get => _value;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (value == _value)
            {
                return;
            }

            _value = value;
            _motion?.Kill();
            if (OwnerOrNull is { ActiveInHierarchy: true } && Seconds > 0)
            {
                _motion = Bar.FillTo(value, Seconds).Ease(Ease.OutCubic);
            }
            else if (Bar is not null)
            {
                Bar.Fill = value;
            }
        }
    }

    /// <summary>Sets the value without an animation.</summary>
    public void JumpTo(float value)
    {
        Value = value;
        _motion?.Kill();
        Bar.Fill = _value;
    }

    protected internal override void Awake() => Bar.Fill = _value;

    protected internal override void OnDisable()
    {
        _motion?.Kill();
        Bar.Fill = _value;
    }
}
