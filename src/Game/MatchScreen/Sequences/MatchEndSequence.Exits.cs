namespace Studio.Game;

// The ways on. A button does nothing more while its way is being taken.
public sealed partial class MatchEndSequence
{
    private Task OnPlayOtherMatchClicked() => ServiceLocator.Zomper.BeginPlayAnyMatch("match_over");

    private Task OnRematchClicked() => ServiceLocator.Zomper.BeginRematch(Match, "game_over");

    /// <summary>The panel goes with the screen, so that the empty table is not seen again.</summary>
    private void OnCloseClicked() => Hide();
}
