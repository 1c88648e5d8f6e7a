namespace Studio.Engine;

/// <summary>Something in a layout file that is wrong, and where.</summary>
public sealed record LayoutProblem(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): {Message}";
}

/// <summary>Carries a problem's message from deep inside to the element that it belongs to.</summary>
internal class LayoutException(string message) : Exception(message);

/// <summary>A method that no class has; where a frame or widget calls it, the layout that uses it lacks it.</summary>
internal sealed class MissingCallException(string message) : LayoutException(message);
