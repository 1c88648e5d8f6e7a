namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    /// <summary>How long to wait for the players' names and avatars before a match is shown, in seconds.</summary>
    private const int LongestWaitForProfiles = 3;

    public async Task<bool> PlayNewMatch(string source) => await Open(await CreateMatch(forceBotMatch: true), source, true);

    /// <summary>Starts the first match, which teaches the game.</summary>
    public async Task<bool> PlayFtueMatch() =>
        await Open(await CreateLocalMatch(LocalMatchType.Practice, "", 0, -1, "", "", 0, PracticeMatch.FtueMode), "ftue", false);

    public async Task<bool> PlayRematch(Match match, string source)
    {
        string? id = match.LocalMatch is { } local
            ? await CreateLocalMatch(local.LocalMatchType, "", 0, local.OpponentId, "", "", 0, MatchKind.Of(match).Mode)
            : await CreateRematch(match);
        return await Open(id, source, false);
    }

    public async Task<bool> PlayNextMatch(string source) =>
        HasPlayerTurnMatch(out var matches) && await PlayMatch(matches[0].UniqueId, source, simulateLookingForOpponent: false);

    /// <summary>Shows a match on its screen, and starts it first if necessary.</summary>
    public async Task<bool> PlayMatch(string matchId, string source, bool simulateLookingForOpponent)
    {
        var player = GameState.Player;
        await WaitForBankedTurn(matchId);
        if (GetMatch(matchId) is not { } match)
        {
            return false;
        }

        if (!match.IsLocalMatch)
        {
            if (match.Status == Match.MatchStatus_Init || match.DeserializedGameState is null)
            {
                if (await ServiceLocator.Matches.StartMatch(match, "") is not { } started)
                {
                    return false;
                }

                match = started.MatchState;
            }

            ServiceLocator.Matches.AddPlayerToMatch(match, player.Id);
        }
        else
        {
            // Prevents the match from expiring while the avatars load.
            MatchAtTable = matchId;
        }

        if (!player.PlayerTurnStates.ContainsKey(matchId) && !player.ResolvedMatches.Contains(matchId))
        {
            Stats.Count(StatsAction.game_started, ServiceLocator.Analytics.GetMatchProperties(match));
            await MatchPlayerTurnAcceptCommand.Create(matchId).Enqueue();
            await SetCounterCommand.Increment(Player.Counter_MatchesStarted, 1).Enqueue();
            ServiceLocator.Ads.TrackLevelStart();
        }

        // Avatars may appear after the match has opened, so that players who are offline don't have to wait.
        var profiles = match.LoadProfiles();
        profiles.WrapErrors();
        await GameApp.Current.Waits.AtMost(LongestWaitForProfiles, profiles);

        if (match.DeserializedGameState is null)
        {
            return false;
        }

        await GameScreenView.Show(matchId, simulateLookingForOpponent);
        return true;
    }

    /// <summary>Gives up a match.</summary>
    /// <param name="isEarlyConcede">True if not both players have played yet.</param>
    /// <param name="cancelled">True to delete a local match without showing an end. For other matches, the match service decides.</param>
    /// <param name="timedout">True if the player has been away too long.</param>
    /// <returns>How the match ended, or null if it was cancelled or if the match service can't be reached.</returns>
    public async Task<MatchEndSummary?> ConcedeMatch(Match match, bool isEarlyConcede, bool cancelled, bool timedout)
    {
        if (match.IsLocalMatch)
        {
            await MatchLocalConcedeCommand.Create(match.UniqueId, cancelled, timedout).Enqueue();
            cancelled |= !GameState.Player.LocalMatches.ContainsKey(match.UniqueId);
        }
        else if (!await ServiceLocator.Matches.ConcedeMatch(match, isEarlyConcede))
        {
            AlertDialog.Display(Loc.alize("concede_error_header"), Loc.alize("concede_error_body")).WrapErrors();
            return null;
        }
        else
        {
            // The opponent may have played meanwhile. In that case the match counts, and its end is shown.
            cancelled = GetMatch(match.UniqueId) is not { WasCancelled: false };
        }

        if (cancelled)
        {
            return null;
        }

        var handler = new ZomperMatchHandler();
        handler.Init(match.UniqueId);

        // A player who was away hasn't seen the end, and may want to save a win streak. The same applies if the opponent ended the match just before
        // the player gave up, because the player may have won.
        return await handler.ProcessMatchEnd(isSeen: handler.GameMatch.HasGivenUp && !timedout);
    }

    private async Task<bool> Open(string? matchId, string source, bool simulateLookingForOpponent) =>
        matchId is not null && await PlayMatch(matchId, source, simulateLookingForOpponent);
}
