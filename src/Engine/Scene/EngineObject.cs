using System.Diagnostics.CodeAnalysis;

namespace Studio.Engine;

/// <summary>Anything of a scene that can be destroyed. A destroyed object equals null.</summary>
public abstract class EngineObject
{
    /// <summary>True from the moment the object is destroyed; its fields stay readable.</summary>
    public bool IsDestroyed { get; internal set; }

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        bool aGone = a is null || a.IsDestroyed;
        bool bGone = b is null || b.IsDestroyed;
        return aGone || bGone ? aGone && bGone : ReferenceEquals(a, b);
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}

/// <summary>Null tests that know about destroyed objects.</summary>
public static class EngineObjectExtensions
{
    /// <summary>True while the object is there and not destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? self) => self is not null && !self.IsDestroyed;

    /// <summary>The object itself while it exists, else null: the form for <c>?.</c> chains.</summary>
    public static T? Live<T>(this T? self) where T : EngineObject => self is not null && !self.IsDestroyed ? self : null;
}
