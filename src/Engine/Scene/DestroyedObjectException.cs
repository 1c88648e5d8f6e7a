namespace Studio.Engine;

/// <summary>Something was asked of an object that no longer exists.</summary>
public sealed class DestroyedObjectException(string name) : InvalidOperationException($"'{name}' has been destroyed.");
