namespace Studio.Game;

/// <summary>Authored content can't be compiled; the message is that of the first mistake.</summary>
public sealed class ContentException(params IReadOnlyList<ContentProblem> problems) : FormatException(problems[0].Text)
{
    public IReadOnlyList<ContentProblem> Problems { get; } = problems;
}
