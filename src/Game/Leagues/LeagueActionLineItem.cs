/*
 * Builds the list of ways to earn league points. ShowAll clones the template for each listed
 * action, and Show fills the copy and remembers its action, which OnPlayClicked uses to choose
 * where the button leads.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A row that describes an action that earns league points. Some rows have a button that starts the action.</summary>
public sealed class LeagueActionLineItem : Component
{
    public Picture Icon = null!;
    public TextLabel TitleLabel = null!;
    public TextLabel DescriptionLabel = null!;
    public TextLabel PointLabel = null!;
    public SceneObject ActionButton = null!;

    private BaseDialog _dialog = null!;
    private string _action = "";

    /// <summary>Shows a row for each action that is available to the player, as copies of a template.</summary>
    public static void ShowAll(LeagueActionLineItem template, BaseDialog dialog)
    {
        foreach (var action in ServiceLocator.Leagues.Service.Configuration?.ScoringActions.FindAll(IsListed) ?? [])
        {
            var line = template.SceneObject.Clone(template.SceneObject.Parent).GetComponent<LeagueActionLineItem>()!;
            // The template may already be inactive from an earlier call, and a copy would inherit
            // that.
            line.SceneObject.SetActive(true);
            line.Show(action, dialog);
        }

        template.SceneObject.SetActive(false);
    }

    private void Show(LeagueScoringAction action, BaseDialog dialog)
    {
        _dialog = dialog;
        Icon.SafeSetSprite("icons/" + action.IconName);
        TitleLabel.Text = Loc.alize("LeagueAction_" + action.ScoringName);
        DescriptionLabel.Text = Loc.alize("LeagueActionDesc_" + action.ScoringName);
        // Includes campaigns and the booster: 10 points with a campaign factor of 2 and a 50%
        // booster show as +30. The configured amount is the lower limit, which also covers the -1
        // returned for an action without points.
        PointLabel.Text = "+" + StringUtils.FormatNumber(Math.Max(ServiceLocator.Leagues.GetLeaguePointsForAction(action.ScoringName, 1, includeBooster: true), action.ScoringAmount));
        _action = action.ScoringName;
        // A row can be listed without a button, for example while the duel journey is unlocked but
        // not open. A new action needs a case here and, unless it starts a normal match, a branch
        // in OnPlayClicked.
        ActionButton.SetActive(_action switch
        {
            LeagueAction.WinMatch => true,
            LeagueAction.WinMatchDuelJourney => ServiceLocator.DuelJourney.IsOpen,
            LeagueAction.CompleteDaily => DailyChallengeManager.IsDailyChallengeAvailable,
            _ => false,
        });
    }

    /// <summary>
    /// HideInActionList overrides the feature checks; actions without a check are listed.
    /// </summary>
    private static bool IsListed(LeagueScoringAction action) => !action.HideInActionList && action.ScoringName switch
    {
        LeagueAction.WinMatchDuelJourney => Feature.IsUnlocked(KnownETs.FeatureDuelJourney),
        LeagueAction.CompleteDaily => DailyChallengeManager.IsFeatureUnlocked,
        _ => true,
    };

    private async Task OnPlayClicked()
    {
        _dialog.Close();
        if (_action == LeagueAction.WinMatchDuelJourney)
        {
            ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.DuelJourneyScreenViewId);
            return;
        }

        if (_action == LeagueAction.CompleteDaily)
        {
            await ServiceLocator.DailyChallengeManager.PlayDailyChallenge("league_action");
            return;
        }

        // Only WinMatch gets here, as Show hides the button for other actions.
        await ServiceLocator.Zomper.BeginPlayNewMatch("league_action");
    }
}
