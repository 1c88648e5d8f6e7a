namespace Studio.Game;

// The ways on. A button does nothing more while its way is being taken. Whoever has lost a streak may keep it first.
public sealed partial class MatchEndSequence
{
    private async Task OnPlayOtherMatchClicked()
    {
        if (LeadsBack)
        {
            Hide();
            return;
        }

        await OfferToKeepStreak();
        if (_leadsHome)
        {
            Hide();
            return;
        }

        await ServiceLocator.Zomper.BeginPlayAnyMatch("match_over");
    }

    private async Task OnRematchClicked()
    {
        await OfferToKeepStreak();
        await ServiceLocator.Zomper.BeginRematch(Match, "game_over");
    }

    /// <summary>The panel goes with the screen, so that the empty table is not seen again.</summary>
    private async Task OnCloseClicked()
    {
        await OfferToKeepStreak();
        Hide();
    }
}
