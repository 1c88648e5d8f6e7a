namespace Studio.Game;

/// <summary>A problem in an authored file, with its line and the name of the violated rule. Warnings don't prevent publishing.</summary>
public sealed record ContentProblem(string File, int Line, string Rule, string Text, bool IsWarning = false)
{
    /// <summary>Returns the problem in a format that the build recognizes as an error or warning.</summary>
    public override string ToString() => $"{File}({Line}): {(IsWarning ? "warning" : "error")} CONTENT-{Rule}: {Text}";
}
