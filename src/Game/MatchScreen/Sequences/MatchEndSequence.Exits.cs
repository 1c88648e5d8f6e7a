namespace Studio.Game;

// The ways on. A button does nothing more while its way is being taken. A part of the panel may have a question before.
public sealed partial class MatchEndSequence
{
    private async Task OnPlayOtherMatchClicked()
    {
        if (LeadsBack)
        {
            Hide();
            return;
        }

        await LetPartsAsk();
        if (_state.LeadsHome)
        {
            Hide();
            return;
        }

        if (ServiceLocator.FtueUnlockingFeaturesManager.HasPassedHome && ServiceLocator.AlbumEventManager.HasNewAlbum)
        {
            ServiceLocator.FtueUnlockingFeaturesManager.MarkNewsHeard();
            await ServiceLocator.UI.ActiveScreen!.WhileHere(AlbumEventIntroDialog.Display(ServiceLocator.AlbumEventManager.GetActiveAlbumEvent()!));
        }

        await ServiceLocator.Zomper.BeginPlayAnyMatch("match_over");
    }

    private async Task OnRematchClicked()
    {
        await LetPartsAsk();
        await ServiceLocator.Zomper.BeginRematch(Match, "game_over");
    }

    /// <summary>The panel goes with the screen, so that the empty table is not seen again.</summary>
    private async Task OnCloseClicked()
    {
        await LetPartsAsk();
        Hide();
    }

    private async Task LetPartsAsk()
    {
        foreach (var part in _state.Parts)
        {
            await part.BeforeLeaving();
        }

        if (!Summary.isViewingResolvedMatch)
        {
            await InterstitialPlanner.TryDisplay(InterstitialPlanner.GetMatchEndPrompt());
        }
    }
}
