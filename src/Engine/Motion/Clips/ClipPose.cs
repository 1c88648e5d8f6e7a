using System.Numerics;

namespace Studio.Engine;

/// <summary>Tracks what clips have changed on an object's parts, and the values without them.</summary>
internal sealed class ClipPose
{
    private readonly Dictionary<(SceneObject Part, ClipProperty Property), Slot> _slots = [];

    /// <summary>Applies a clip's value to a part.</summary>
    public void Apply(SceneObject part, ClipProperty property, Vector3 value)
    {
        var now = Read(part, property);
        // If other code has moved the part meanwhile, its new value becomes the base.
        var rest = _slots.TryGetValue((part, property), out var slot) && slot.Shown == now ? slot.Rest : now;
        Write(part, property, Combine(property, rest, value));
        _slots[(part, property)] = new Slot(rest, Read(part, property));
    }

    /// <summary>Restores everything that the next clip won't change itself.</summary>
    public void Restore(Func<SceneObject, ClipProperty, bool>? keeps = null)
    {
        foreach (var ((part, property), slot) in _slots.ToArray())
        {
            if (keeps?.Invoke(part, property) == true)
            {
                continue;
            }

            _slots.Remove((part, property));
            if (!part.IsDestroyed && Read(part, property) == slot.Shown)
            {
                Write(part, property, slot.Rest);
            }
        }
    }

    private static Vector3 Combine(ClipProperty property, Vector3 rest, Vector3 value) => property switch
    {
        ClipProperty.Move or ClipProperty.Turn => rest + value,
        // A part that code has scaled to 0 beforehand is meant to grow to its full size.
        ClipProperty.Scale => value * new Vector3(rest.X == 0 ? 1 : rest.X, rest.Y == 0 ? 1 : rest.Y, rest.Z == 0 ? 1 : rest.Z),
        _ => value,
    };

    private static Vector3 Read(SceneObject part, ClipProperty property) => property switch
    {
        ClipProperty.Move => new Vector3(part.Transform.AnchoredPosition, 0),
        ClipProperty.Scale => part.Transform.LocalScale,
        ClipProperty.Turn => part.Transform.LocalAngles,
        ClipProperty.Alpha => new Vector3(part.GetComponent<CanvasGroup>()?.Alpha ?? 1, 0, 0),
        ClipProperty.Active => new Vector3(part.ActiveSelf ? 1 : 0, 0, 0),
        _ => new Vector3(Engine.Shine.Of(part)?.Progress ?? 0, 0, 0),
    };

    private static void Write(SceneObject part, ClipProperty property, Vector3 value)
    {
        switch (property)
        {
            case ClipProperty.Move:
                part.Transform.AnchoredPosition = new Vector2(value.X, value.Y);
                break;
            case ClipProperty.Scale:
                part.Transform.LocalScale = value;
                break;
            case ClipProperty.Turn:
                part.Transform.LocalAngles = value;
                break;
            case ClipProperty.Alpha:
                part.GetOrAddComponent<CanvasGroup>().Alpha = Math.Clamp(value.X, 0, 1);
                break;
            case ClipProperty.Active:
                part.SetActive(value.X > 0.5f);
                break;
            case ClipProperty.Shine:
                Engine.Shine.Show(part, value.X);
                break;
        }
    }

    private readonly record struct Slot(Vector3 Rest, Vector3 Shown);
}
