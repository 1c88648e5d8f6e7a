namespace Studio.Game;

/// <summary>A mistake in an authored file, with the line to look at and the name of the rule that it breaks.</summary>
public sealed record ContentProblem(string File, int Line, string Rule, string Text)
{
    /// <summary>The form that a build shows as an error of its own.</summary>
    public override string ToString() => $"{File}({Line}): error CONTENT-{Rule}: {Text}";
}
