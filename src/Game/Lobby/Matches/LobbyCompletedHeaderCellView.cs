namespace Studio.Game;

/// <summary>The heading above the finished matches, with a button that clears them.</summary>
public sealed class LobbyCompletedHeaderCellView : LobbyHeaderCellView
{
    private async Task OnTrashClicked()
    {
        var list = GetComponentInParent<LobbyScrollerView>();
        await ServiceLocator.Zomper.CountFinishedMatches();

        // If one of the matches has ended a season, the remaining ones are counted only after the player has been told.
        await ServiceLocator.Zomper.TellOfSeasons();
        await ClearLocalBotMatchesCommand.Create().Enqueue();
        list?.SetMatchesDirty();
        if (ServiceLocator.Matches is { Enabled: true } matches && await matches.ClearRecentMatches())
        {
            await ServiceLocator.Social.Matches.RefreshMatches(cleanMissingMatches: true);
        }
    }
}
