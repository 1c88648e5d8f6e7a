/*
 * Fills one row in the list of ways to earn league points. LeagueActionsDialog clones the row and
 * calls Show, which keeps the dialog so that a tap on the button can close it before a new match
 * begins.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A way to earn league points; some can be taken from here.</summary>
public sealed class LeagueActionLineItem : Component
{
    public Picture Icon = null!;
    public TextLabel TitleLabel = null!;
    public TextLabel DescriptionLabel = null!;
    public TextLabel PointLabel = null!;
    public SceneObject ActionButton = null!;

    private LeagueActionsDialog _dialog = null!;

    public void Show(LeagueScoringAction action, LeagueActionsDialog dialog)
    {
        _dialog = dialog;
        Icon.SafeSetSprite("icons/" + action.IconName);
        TitleLabel.Text = Loc.alize("LeagueAction_" + action.ScoringName);
        DescriptionLabel.Text = Loc.alize("LeagueActionDesc_" + action.ScoringName);
        // The larger of the service's figure and the action's own amount wins, so the row doesn't
        // fall below ScoringAmount: 0 against 20 shows 20.
        PointLabel.Text = "+" + LeagueTable.Format(Math.Max(ServiceLocator.Leagues.GetLeaguePointsForAction(action.ScoringName, 1, includeBooster: true), action.ScoringAmount));
        ActionButton.SetActive(action.ScoringName == LeagueAction.WinMatch);
    }

    private async Task OnPlayClicked()
    {
        _dialog.Close();
        await ServiceLocator.Zomper.BeginPlayNewMatch("league_action");
    }
}
