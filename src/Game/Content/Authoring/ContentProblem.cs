namespace Studio.Game;

/// <summary>A mistake in an authored file, with the line to look at.</summary>
public sealed record ContentProblem(string File, int Line, string Code, string Text)
{
    /// <summary>The form that a build shows as an error of its own.</summary>
    public override string ToString() => $"{File}({Line}): error {Code}: {Text}";
}
