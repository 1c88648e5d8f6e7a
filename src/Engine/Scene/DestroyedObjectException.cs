namespace Studio.Engine;

/// <summary>Thrown when a destroyed object is used.</summary>
public sealed class DestroyedObjectException(string name) : InvalidOperationException($"'{name}' has been destroyed.");
