/*
 * Fills the card from the player's season state and the tuning each time Setup runs, and opens the
 * seasons screen on a click.
 */
namespace Studio.Game;

/// <summary>The season's card on the home screen.</summary>
public sealed class ZomperSeasonsCarouselView : CarouselScrollerItem
{
    public StateSwitch DivisionBadge = null!;
    public TextLabel DivisionLabel = null!;
    public TextLabel OutlookLabel = null!;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        var seasons = ServiceLocator.ZomperSeasons;
        var state = seasons.GetState();
        // A stored 0 becomes 10 here, so newcomers see the lowest division rather than an empty
        // badge.
        int division = ZomperSeasonsManager.GetDivision(state);
        DivisionBadge.State = DivisionBadges.StateOf(division);
        DivisionLabel.Text = Loc.alize("zomper_seasons_division", "division", StringUtils.FormatNumber(division));
        // Without tuning for this division there are no win targets to compare with, so the label
        // is blank.
        OutlookLabel.Text = seasons.GetDivisionConfig(division) is { } config
            ? ZomperSeasonsOutlook.Get(config, ZomperSeasonsManager.GetWins(state), ZomperSeasonsManager.GetMatchesPlayed(state))
            : "";
    }

    private void OnPlayClicked() => ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.ZomperSeasonsViewId);
}
