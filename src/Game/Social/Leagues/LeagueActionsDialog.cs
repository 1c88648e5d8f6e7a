namespace Studio.Game;

/// <summary>The ways to earn league points, and how many each brings.</summary>
public sealed class LeagueActionsDialog : BaseDialog<LeagueActionsDialogParams>
{
    public LeagueActionLineItem ActionTemplate = null!;

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display() => new LeagueActionsDialogParams().Open();

    /// <summary>Gives the actions that the player can take now.</summary>
    public static IEnumerable<LeagueScoringAction> GetListedActions() =>
        ServiceLocator.Leagues.Service?.Configuration?.ScoringActions.Where(action => !action.HideInActionList && action.ScoringName switch
        {
            LeagueAction.WinMatchDuelJourney => Feature.IsUnlocked(KnownETs.FeatureDuelJourney),
            LeagueAction.CompleteDaily => Feature.IsUnlocked(KnownETs.FeatureDailyChallenge),
            _ => true,
        }) ?? [];

    protected override void Show()
    {
        Stats.Count(StatsAction.leagues_view_how_to_earn_points);
        foreach (var action in GetListedActions())
        {
            var line = ActionTemplate.SceneObject.Clone(ActionTemplate.SceneObject.Parent).GetComponent<LeagueActionLineItem>()!;
            line.SceneObject.SetActive(true);
            line.Show(action, this);
        }

        ActionTemplate.SceneObject.SetActive(false);
    }
}
