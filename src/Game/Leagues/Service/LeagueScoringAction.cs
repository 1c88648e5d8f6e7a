namespace Studio.Game;

/// <summary>An action that earns league points.</summary>
/// <param name="ScoringAmount">The points for doing it once.</param>
/// <param name="HideInActionList">True if the action earns points, but isn't shown in the list of actions.</param>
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
