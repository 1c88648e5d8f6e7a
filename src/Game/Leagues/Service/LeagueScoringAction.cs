namespace Studio.Game;

/// <summary>A way to earn league points.</summary>
/// <param name="ScoringName">Its name.</param>
/// <param name="ScoringAmount">The points for one time.</param>
/// <param name="IconName">Its picture.</param>
/// <param name="HideInActionList">It counts, but nobody is told of it.</param>
public sealed record LeagueScoringAction(string ScoringName, int ScoringAmount, string IconName, bool HideInActionList)
{
    public const string CompleteLeagueTutorial = "CompleteLeagueTutorial";
    public const string SubmitWord = "SubmitWord";
    public const string FinishLevel = "FinishLevel";

    private static readonly Logger _log = Logger.For<LeagueScoringAction>();

    public static LeagueScoringAction? Parse(Dictionary<string, object?> raw)
    {
        var action = new LeagueScoringAction(
            raw.SafeGetString("ScoringName"), raw.SafeGetInt("ScoringAmount"), raw.SafeGetString("IconName"), raw.SafeGetBool("HideInActionList"));
        if (action is { ScoringName.Length: > 0, ScoringAmount: > 0 })
        {
            return action;
        }

        _log.Error($"Failed to parse league scoring action, {(action.ScoringName.Length == 0 ? "no name present" : "no score was set")}");
        return null;
    }
}
