namespace Studio.Game;

// The buttons with which the player leaves the panel. Before that, each part can ask the player something.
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

    /// <summary>Closes the panel together with the screen, so that the empty table doesn't become visible.</summary>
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
