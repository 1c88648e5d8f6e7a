namespace Studio.Game;

/// <summary>A mistake in an authored file, with the line to look at and the name of the rule that it breaks. A warning keeps nothing from being published.</summary>
public sealed record ContentProblem(string File, int Line, string Rule, string Text, bool IsWarning = false)
{
    /// <summary>The form that a build shows as an error or warning of its own.</summary>
    public override string ToString() => $"{File}({Line}): {(IsWarning ? "warning" : "error")} CONTENT-{Rule}: {Text}";
}
