/*
 * Shows a fixed text or a countdown on the button, and opens the ad-free dialog when clicked.
 * Render remembers the end it has shown, so repeated calls don't restart the same countdown.
 */
namespace Studio.Game;

/// <summary>The button that sells ad-free time. Shows the remaining time if the player has some.</summary>
public sealed class NoAdsHUDButton : BaseHUDButton
{
    private const int Hidden = 1;

    public TextLabel Label = null!;

    private DateTime? _shownEnd;

    /// <summary>
    /// Null if the date is missing or has passed.
    /// </summary>
    private static DateTime? End => GameState.Player.AdFreeDate?.ToDateTime() is { } end && end > GameTime.Now ? end : null;

    public override bool CanShow() => ShopTabContent.IsPlayerReady && GameState.Player.CanUseAdFreeTime
        && GameState.Player.GetExperimentVariant(ExperimentNames.RemoveAds, 0) != Hidden;

    public override void Render()
    {
        base.Render();
        if (End is not { } end)
        {
            Label.SafeSetText(LocalizationSheet.General, "no_ads");
        }
        else if (end != _shownEnd)
        {
            Countdown.Begin(Label, end);
        }

        // Null once the time is over, so a later end starts a new countdown.
        _shownEnd = End;
    }

    public Task OnClicked()
    {
        EndTurn();
        return NoAdsBundlePromptDialog.Display();
    }
}
