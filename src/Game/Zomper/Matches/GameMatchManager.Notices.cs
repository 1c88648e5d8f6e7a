namespace Studio.Game;

// What the match service tells a player whose game is open.
public sealed partial class GameMatchManager
{
    private static GameScreenView? Table => ServiceLocator.UI.ActiveScreen as GameScreenView;

    private static bool IsLearning => ServiceLocator.UXScripts.ActiveScript is not null
        || (Table?.Visit is { } visit && ServiceLocator.Zomper.GetMatch(visit.MatchId) is { IsPracticeMatch: true });

    /// <summary>Shows a notice about a match, unless the player is at its table or in a lesson.</summary>
    private void ShowNotice(string title, string text, string matchId)
    {
        if (title.Length > 0 && !IsLearning && (matchId.Length == 0 || Table?.Visit?.MatchId != matchId))
        {
            NotificationBanner.Show(new(GameApp.Current.Clock.UtcNow, title, text, "", matchId), () => OpenNotice(matchId).WrapErrors()).WrapErrors();
        }
    }

    /// <summary>Goes to the match, also from a dialog such as the team's, unless the player is in the middle of something.</summary>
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

    /// <summary>Opens a match of which the player has just heard, and this game perhaps not. False when there is none, or the player does something else meanwhile.</summary>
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
