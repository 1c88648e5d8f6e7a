namespace Studio.Game;

/// <summary>The headline above the finished matches, with a button that clears them away.</summary>
public sealed class LobbyCompletedHeaderCellView : LobbyHeaderCellView
{
    private async Task OnTrashClicked()
    {
        var list = GetComponentInParent<LobbyScrollerView>();
        await ServiceLocator.Zomper.CountFinishedMatches();

        // When one of them has ended a season, the others are still to be counted.
        await ServiceLocator.Zomper.TellOfSeasons();
        await ClearLocalBotMatchesCommand.Create().Enqueue();
        list?.SetMatchesDirty();
        if (ServiceLocator.Matches is { Enabled: true } matches && await matches.ClearRecentMatches())
        {
            await ServiceLocator.Social.Matches.RefreshMatches(cleanMissingMatches: true);
        }
    }
}
