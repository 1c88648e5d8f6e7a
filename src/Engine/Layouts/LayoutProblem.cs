namespace Studio.Engine;

/// <summary>A mistake in a layout file, with its location.</summary>
public sealed record LayoutProblem(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): {Message}";
}

/// <summary>Carries a message up to the element that the mistake belongs to.</summary>
internal class LayoutException(string message) : Exception(message);

/// <summary>A method that no class has. If a frame or widget calls it, the layout that uses that frame or widget lacks it.</summary>
internal sealed class MissingCallException(string message) : LayoutException(message);
