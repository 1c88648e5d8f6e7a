namespace Studio.Game;

// Notifications from the match service that are shown while the game is open.
public sealed partial class GameMatchManager
{
    private static GameScreenView? Table => ServiceLocator.UI.ActiveScreen as GameScreenView;

    private static bool IsLearning => ServiceLocator.UXScripts.ActiveScript is not null
        || (Table?.Visit is { } visit && ServiceLocator.Zomper.GetMatch(visit.MatchId) is { IsPracticeMatch: true });

    /// <summary>Shows a notification about a match, unless the player is at its table or in a tutorial.</summary>
    private void ShowNotice(string title, string text, string matchId)
    {
        if (title.Length > 0 && !IsLearning && (matchId.Length == 0 || Table?.Visit?.MatchId != matchId))
        {
            NotificationBanner.Show(new(GameApp.Current.Clock.UtcNow, title, text, "", matchId), () => OpenNotice(matchId).WrapErrors()).WrapErrors();
        }
    }

    /// <summary>Opens the match, closing dialogs if possible, unless the player is busy.</summary>
    private async Task OpenNotice(string matchId)
    {
        if (matchId.Length > 0 && Table?.Visit is { Work: TableWork.Ending } visit)
        {
            visit.NextMatchId = matchId;
            return;
        }

        bool isFree = matchId.Length > 0 && !IsLearning && !ServiceLocator.Zomper.IsBeginning && LoadingScreen.Instance is null && Table is not { IsBusy: true };
        if (!isFree || !ServiceLocator.UI.TryLeaveDialogs() || !ServiceLocator.UI.CanSpeak)
        {
            return;
        }

        await OpenNoticed(matchId);
    }

    /// <summary>
    /// Opens a match from a notification, and first requests it if the game doesn't know it yet. Returns false if the match doesn't exist, or if the
    /// player has started something else meanwhile.
    /// </summary>
    internal async Task<bool> OpenNoticed(string matchId)
    {
        if (!AllMatches.ContainsKey(matchId))
        {
            await BeginRefreshMatches(matchId);
        }

        return AllMatches.GetValueOrDefault(matchId) is { WasCancelled: false } && ServiceLocator.UI.CanSpeak && Table is not { IsBusy: true }
            && await ServiceLocator.Zomper.BeginPlayMatch(matchId, "notification");
    }
}
