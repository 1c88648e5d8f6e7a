/*
 * Shows the player's division on the feature bar's seasons button and opens the seasons screen on
 * a click; Render refreshes the badge after the base class has rendered, while Setup refreshes the
 * badge alone.
 */
namespace Studio.Game;

/// <summary>The button of the seasons in the feature bar, with the player's division.</summary>
public sealed class ZomperSeasonsPill : FeatureBarButton
{
    public StateSwitch DivisionBadge = null!;

    public override int FeatureEtid => KnownETs.FeatureZomperSeasons;

    public override bool IsFirst => true;

    public override void Render()
    {
        base.Render();
        Setup();
    }

    public void Setup()
    {
        DivisionBadge.State = DivisionBadges.StateOf(ZomperSeasonsManager.GetDivision(ServiceLocator.ZomperSeasons.GetState()));
    }

    public override Task OnClicked()
    {
        ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.ZomperSeasonsViewId);
        return Task.CompletedTask;
    }
}
