using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Position and size of a scene object: anchored to its parent's rect, then scaled and rotated about its pivot. In canvas units, with y up. A
/// positive z rotation is counter-clockwise.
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

    /// <summary>The point of the parent's rect (0 to 1) to which the lower left corner is anchored.</summary>
    public Vector2 AnchorMin { get => _anchorMin; set => Resize(ref _anchorMin, value); }

    /// <summary>The point of the parent's rect (0 to 1) to which the upper right corner is anchored.</summary>
    public Vector2 AnchorMax { get => _anchorMax; set => Resize(ref _anchorMax, value); }

    /// <summary>The point of this rect (0 to 1) that is positioned, and about which it rotates and scales.</summary>
    public Vector2 Pivot { get => _pivot; set => Resize(ref _pivot, value); }

    /// <summary>The pivot's offset from its anchor.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            Settle();
            return _anchoredPosition;
        }
        set => Move(ref _anchoredPosition, value);
    }

    /// <summary>The size in addition to the area between the anchors. If the anchors are equal, it is the size itself.</summary>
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

    /// <summary>The rotation about the x, y and z axes in degrees.</summary>
    public Vector3 LocalAngles { get => _angles; set => Move(ref _angles, value); }

    /// <summary>The rotation in the plane of the screen, in degrees.</summary>
    public float Rotation { get => _angles.Z; set => LocalAngles = _angles with { Z = value }; }

    /// <summary>The pivot's position relative to the parent's pivot.</summary>
    public Vector3 LocalPosition
    {
        get => new(AnchorPoint(SettledParentSize) + _anchoredPosition, _z);
        set
        {
            Move(ref _z, value.Z);
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint(SettledParentSize);
        }
    }

    /// <summary>The lower left corner's offset from its anchor.</summary>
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

    /// <summary>The upper right corner's offset from its anchor.</summary>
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

    /// <summary>The rect relative to the pivot, with y up: Top is the y of the lower edge.</summary>
    public SKRect Rect
    {
        get
        {
            var size = Size;
            return SKRect.Create(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>Sets the rect's size without moving its anchors.</summary>
    public void SetSize(Vector2 size) => SizeDelta = _anchorMin == _anchorMax ? size : size - (_anchorMax - _anchorMin) * SettledParentSize;

    /// <summary>Fills the parent's rect, except for a margin.</summary>
    public void Stretch(float margin = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new Vector2(-2 * margin);
        AnchoredPosition = Vector2.Zero;
    }

    /// <summary>The size of the parent's rect. For objects without a parent it is the screen.</summary>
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

    /// <summary>Returns the matrix for drawing in this rect: (0, 0) at the top left, y down.</summary>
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

    /// <summary>Notifies the layout groups of all descendants that stretch with this rect.</summary>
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

    /// <summary>The size without updating the layout first.</summary>
    private Vector2 PresentSize => SizeWithin(_anchorMin == _anchorMax ? default : ParentSize);

    /// <summary>Updates pending layouts, so that the values read next are correct.</summary>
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
