namespace Studio.Game;

/// <summary>Thrown if authored content can't be compiled. The message is that of the first problem.</summary>
public sealed class ContentException(params IReadOnlyList<ContentProblem> problems) : FormatException(problems[0].Text)
{
    public IReadOnlyList<ContentProblem> Problems { get; } = problems;
}
