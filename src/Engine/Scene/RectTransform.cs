using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// The place and size of a scene object: anchored to its parent's rect, then scaled and turned about its pivot.
/// Units are canvas units, y points up, positive z turns counter-clockwise.
/// </summary>
public sealed partial class RectTransform
{
    private readonly SceneObject _owner;
    private Vector2 _anchorMin = new(0.5f);
    private Vector2 _anchorMax = new(0.5f);
    private Vector2 _pivot = new(0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100);
    private Vector3 _scale = Vector3.One;
    private Vector3 _angles;
    private float _z;

    internal RectTransform(SceneObject owner) => _owner = owner;

    public SceneObject SceneObject => _owner;

    /// <summary>The corner of the parent's rect (0 to 1) that the lower left corner hangs on.</summary>
    public Vector2 AnchorMin { get => _anchorMin; set => Resize(ref _anchorMin, value); }

    /// <summary>The corner of the parent's rect (0 to 1) that the upper right corner hangs on.</summary>
    public Vector2 AnchorMax { get => _anchorMax; set => Resize(ref _anchorMax, value); }

    /// <summary>The point of the own rect (0 to 1) that is placed, turned and scaled about.</summary>
    public Vector2 Pivot { get => _pivot; set => Resize(ref _pivot, value); }

    /// <summary>The pivot's distance from its anchor.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            Settle();
            return _anchoredPosition;
        }
        set => Move(ref _anchoredPosition, value);
    }

    /// <summary>The size beyond what the anchors span; the size itself where they coincide.</summary>
    public Vector2 SizeDelta
    {
        get
        {
            Settle();
            return _sizeDelta;
        }
        set => Resize(ref _sizeDelta, value);
    }

    public Vector3 LocalScale { get => _scale; set => Move(ref _scale, value); }

    /// <summary>Turns about the x, y and z axis in degrees.</summary>
    public Vector3 LocalAngles { get => _angles; set => Move(ref _angles, value); }

    /// <summary>The turn in the plane of the screen, in degrees.</summary>
    public float Rotation { get => _angles.Z; set => LocalAngles = _angles with { Z = value }; }

    /// <summary>The pivot's place seen from the parent's pivot.</summary>
    public Vector3 LocalPosition
    {
        get => new(AnchorPoint(SettledParentSize) + _anchoredPosition, _z);
        set
        {
            Move(ref _z, value.Z);
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint(SettledParentSize);
        }
    }

    /// <summary>The lower left corner's distance from its anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - _sizeDelta * _pivot;
        set
        {
            var change = value - OffsetMin;
            AnchoredPosition = _anchoredPosition + change * (Vector2.One - _pivot);
            SizeDelta = _sizeDelta - change;
        }
    }

    /// <summary>The upper right corner's distance from its anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var change = value - OffsetMax;
            AnchoredPosition = _anchoredPosition + change * _pivot;
            SizeDelta = _sizeDelta + change;
        }
    }

    public Vector2 Size
    {
        get
        {
            Settle();
            return PresentSize;
        }
    }

    public float Width { get => Size.X; set => SetSize(new Vector2(value, Size.Y)); }

    public float Height { get => Size.Y; set => SetSize(new Vector2(Size.X, value)); }

    /// <summary>The rect seen from the pivot, y up (Top is the lower edge's y as a number).</summary>
    public SKRect Rect
    {
        get
        {
            var size = Size;
            return SKRect.Create(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>Gives the rect a size without moving its anchors.</summary>
    public void SetSize(Vector2 size) => SizeDelta = _anchorMin == _anchorMax ? size : size - (_anchorMax - _anchorMin) * SettledParentSize;

    /// <summary>Fills the parent's rect, less a margin.</summary>
    public void Stretch(float margin = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new Vector2(-2 * margin);
        AnchoredPosition = Vector2.Zero;
    }

    /// <summary>The size of the parent's rect; objects without one stand on the screen.</summary>
    internal Vector2 ParentSize => _owner.Parent?.Transform.PresentSize ?? EngineApp.ScreenSize;

    internal Vector2 SizeWithin(Vector2 parentSize) => (_anchorMax - _anchorMin) * parentSize + _sizeDelta;

    internal Matrix4x4 LocalMatrix(Vector2 parentSize)
    {
        var place = AnchorPoint(parentSize) + _anchoredPosition;
        var matrix = Matrix4x4.CreateScale(_scale);
        if (_angles != Vector3.Zero)
        {
            matrix *= EulerAngles.ToMatrix(_angles);
        }

        matrix.M41 = place.X;
        matrix.M42 = place.Y;
        matrix.M43 = _z;
        return matrix;
    }

    /// <summary>What a graphic needs to draw in its own rect: (0, 0) at the top left, y down.</summary>
    internal SKMatrix DrawingMatrix(in Matrix4x4 toDevice, Vector2 size)
    {
        float left = -_pivot.X * size.X;
        float top = (1 - _pivot.Y) * size.Y;
        return new SKMatrix(
            toDevice.M11, -toDevice.M21, toDevice.M11 * left + toDevice.M21 * top + toDevice.M41,
            toDevice.M12, -toDevice.M22, toDevice.M12 * left + toDevice.M22 * top + toDevice.M42,
            0, 0, 1);
    }

    internal void CopyFrom(RectTransform other)
    {
        (_anchorMin, _anchorMax, _pivot, _anchoredPosition, _sizeDelta) = (other._anchorMin, other._anchorMax, other._pivot, other._anchoredPosition, other._sizeDelta);
        (_scale, _angles, _z) = (other._scale, other._angles, other._z);
    }

    /// <summary>Tells layout groups below that span this rect that it changed.</summary>
    internal void OnSizeMayHaveChanged()
    {
        _owner.MarkLayoutChanged();
        foreach (var child in _owner.Children)
        {
            var t = child.Transform;
            if (t._anchorMin != t._anchorMax)
            {
                t.OnSizeMayHaveChanged();
            }
        }
    }

    private Vector2 SettledParentSize
    {
        get
        {
            Settle();
            return ParentSize;
        }
    }

    /// <summary>The size as far as the layout has got.</summary>
    private Vector2 PresentSize => SizeWithin(_anchorMin == _anchorMax ? default : ParentSize);

    /// <summary>Has the layout groups place what waits for them, so that what is read next holds.</summary>
    private void Settle() => _owner.Scene?.SettleLayout();

    private Vector2 AnchorPoint(Vector2 parentSize)
    {
        var parentPivot = _owner.Parent?.Transform._pivot ?? new Vector2(0.5f);
        return (_anchorMin + (_anchorMax - _anchorMin) * _pivot - parentPivot) * parentSize;
    }

    private void Move<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (!field.Equals(value))
        {
            field = value;
            _owner.MarkMoved();
        }
    }

    private void Resize(ref Vector2 field, Vector2 value)
    {
        if (field == value)
        {
            return;
        }

        field = value;
        _owner.MarkChanged();
        OnSizeMayHaveChanged();
    }
}
