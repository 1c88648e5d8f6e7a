using System.Numerics;

namespace Studio.Engine;

/// <summary>Selects a number with a knob on a track.</summary>
public sealed class Slider : Component, IPointerDown, IPointerUp, IPointerClick, IDrag
{
    /// <summary>The area along which the knob moves, from left to right.</summary>
    public RectTransform Track = null!;

    public RectTransform Knob = null!;

    /// <summary>The filled part of the track.</summary>
    public RectTransform? Bar;

    /// <summary>Called with each new value, whether the player or code has set it.</summary>
    public LayoutCall? Change;

    [TemplateField] private float _min;
    [TemplateField] private float _max = 1;
    [TemplateField] private float _value;
    [TemplateField] private bool _isWhole;

    /// <summary>Raised with each new value, including those set by code.</summary>
    public event Action<float>? Changed;

    public float Min { get => _min; set => SetRange(ref _min, value); }

    public float Max { get => _max; set => SetRange(ref _max, value); }

    /// <summary>Allows only whole numbers.</summary>
    public bool IsWhole
    {
        get => _isWhole;
        set
        {
            _isWhole = value;
            Value = _value;
        }
    }

    public float Value
    {
        get => _value;
        set
        {
            if (!IsAwake)
            {
                // A layout may set the value before the range that allows it.
                _value = value;
                return;
            }

            float next = Allowed(value);
            if (next != _value)
            {
                _value = next;
                Show();
                Change?.Invoke(next);
                Changed?.Invoke(next);
            }
        }
    }

    bool IDrag.Fits(PointerEvent e) => MathF.Abs(e.Position.X - e.PressPosition.X) >= MathF.Abs(e.Position.Y - e.PressPosition.Y);

    void IPointerDown.OnPointerDown(PointerEvent e) => Grow(1.12f);

    void IPointerUp.OnPointerUp(PointerEvent e) => Grow(1);

    void IPointerClick.OnPointerClick(PointerEvent e) => Follow(e.Position);

    void IDrag.OnDragBegin(PointerEvent e) { }

    void IDrag.OnDrag(PointerEvent e) => Follow(e.Position);

    void IDrag.OnDragEnd(PointerEvent e) { }

    protected internal override void Awake()
    {
        _value = Allowed(_value);
        Show();
    }

    protected internal override void OnDisable() => Knob.LocalScale = Vector3.One;

    private void SetRange(ref float field, float value)
    {
        field = value;
        if (IsAwake)
        {
            Value = _value;
            Show();
        }
    }

    private float Allowed(float value) =>
        float.IsNaN(value) ? _min : Math.Clamp(_isWhole ? MathF.Round(value) : value, _min, MathF.Max(_min, _max));

    private void Follow(Vector2 scenePlace)
    {
        var rect = Track.Rect;
        float part = (Track.WorldToLocal(scenePlace).X - rect.Left) / MathF.Max(1, rect.Width);
        Value = _min + Math.Clamp(part, 0, 1) * (_max - _min);
    }

    private void Grow(float scale)
    {
        Knob.KillTweens();
        Knob.ScaleTo(scale, 0.12f);
    }

    private void Show()
    {
        // Knob and bar are anchored to the track, so they follow its size.
        float part = _max > _min ? (_value - _min) / (_max - _min) : 0;
        Knob.AnchorMin = Knob.AnchorMin with { X = part };
        Knob.AnchorMax = Knob.AnchorMax with { X = part };
        if (Bar is not null)
        {
            Bar.AnchorMax = Bar.AnchorMax with { X = part };
        }
    }
}
