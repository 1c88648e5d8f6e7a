namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    /// <summary>How long a match waits for the players' names and faces, in seconds.</summary>
    private const int LongestWaitForProfiles = 3;

    public async Task<bool> PlayNewMatch(string source) => await Open(await CreateMatch(forceBotMatch: true), source, true);

    /// <summary>The first match, which teaches the game.</summary>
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

    /// <summary>Opens a match on its screen, and starts it when that is still to be done.</summary>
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
            // It can't run out any more while faces load.
            MatchAtTable = matchId;
        }

        if (!player.PlayerTurnStates.ContainsKey(matchId) && !player.ResolvedMatches.Contains(matchId))
        {
            Stats.Count(StatsAction.game_started, ServiceLocator.Analytics.GetMatchProperties(match));
            await MatchPlayerTurnAcceptCommand.Create(matchId).Enqueue();
            await SetCounterCommand.Increment(Player.Counter_MatchesStarted, 1).Enqueue();
            ServiceLocator.Ads.TrackLevelStart();
        }

        // Faces may come later than the match: without a connection nobody waits for them.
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

    /// <summary>Gives a match up.</summary>
    /// <param name="isEarlyConcede">Before both have played.</param>
    /// <param name="cancelled">A match of this device goes without a trace, and without an end to show. The match service knows by itself.</param>
    /// <param name="timedout">The player has been away too long.</param>
    /// <returns>How the match ended; null for a cancelled one, and for one that goes on because the match service can't be reached.</returns>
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
            // The opponent may have played meanwhile: then there is an end to show.
            cancelled = GetMatch(match.UniqueId) is not { WasCancelled: false };
        }

        if (cancelled)
        {
            return null;
        }

        var handler = new ZomperMatchHandler();
        handler.Init(match.UniqueId);

        // Whoever was away has seen nothing of the end, and may want to keep a streak. Nor does anybody know of a win who gives up a moment too late.
        return await handler.ProcessMatchEnd(isSeen: handler.GameMatch.HasGivenUp && !timedout);
    }

    private async Task<bool> Open(string? matchId, string source, bool simulateLookingForOpponent) =>
        matchId is not null && await PlayMatch(matchId, source, simulateLookingForOpponent);
}
