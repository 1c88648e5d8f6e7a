using System.Diagnostics.CodeAnalysis;

namespace Studio.Engine;

/// <summary>The base of everything in a scene that can be destroyed. A destroyed object equals null.</summary>
public abstract class EngineObject
{
    /// <summary>True once the object is destroyed. Its fields stay readable.</summary>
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

/// <summary>Null checks that recognise destroyed objects.</summary>
public static class EngineObjectExtensions
{
    /// <summary>Returns true if the object is neither null nor destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? self) => self is not null && !self.IsDestroyed;

    /// <summary>Returns the object, or null if it is destroyed. For <c>?.</c> chains.</summary>
    public static T? Live<T>(this T? self) where T : EngineObject => self is not null && !self.IsDestroyed ? self : null;
}
