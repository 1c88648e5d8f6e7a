/*
 * Keeps the player supplied with bot matches from the match service and plays the bots' side of
 * them. ScheduleAndActivateBotGames gets the missing start times from GetWantedDelays, schedules
 * them, and starts what is due through ActivateBotMatch. AdvanceBotGames handles running matches:
 * a bot's answer is already stored in PendingTurn, so it only waits for its time and is then
 * submitted like a turn. Whether a bot seems online is derived from the times of moves, not from a
 * connection.
 */
namespace Studio.Game;

// Bots of the match service, which take as long to answer as a person.
public sealed partial class GameMatchManager
{
    private const int OnlineSeconds = 300;
    private const int OnlineLeadSeconds = 35;
    private const int TurnLeadSeconds = 30;
    private const int Soon = 14_400;
    private const int Day = 86_400;
    private const int WantedMatches = 3;
    private const int RestAfterFailure = 300;
    private const string EarlyMatchFlag = "early_match_schedule";

    /// <summary>No bot matches are activated before this time, because the service has failed to create one.</summary>
    private long _activatesAgain;

    /// <summary>Bots appear online for a while after a move, and shortly before their next one.</summary>
    public static bool IsBotOnlineForMatch(Match match)
    {
        if (!match.IsBotMatch || match.IsStakesMatch)
        {
            return false;
        }

        // Negative once the move is overdue. While the bot is to move, it appears online from 35
        // seconds before that time until 300 seconds after it: 20 and -100 count, 60 doesn't,
        // unless its last move was less than 300 seconds ago.
        long untilMove = match.BotActsOn - Now;
        return match.ActivePlayer == GameState.Player.Id
            ? Now - match.LastMoveOn < OnlineSeconds && match.TurnCount != 1
            : Now - match.LastBotMoveOn < OnlineSeconds || untilMove is > -OnlineSeconds and < OnlineLeadSeconds;
    }

    public bool IsBotOnline(long playerId) => AllMatches.Values.Any(match => match.Players.Contains(playerId) && IsBotOnlineForMatch(match));

    public static bool IsBotTurnMatchActive(Match match) =>
        match.IsBotMatch && match.ActivePlayer != GameState.Player.Id && match.BotActsOn - Now < TurnLeadSeconds;

    /// <summary>
    /// For bots, the match's opponent is checked and the given player id is ignored.
    /// </summary>
    public bool IsMatchPlayerOnline(Match m, long playerId) =>
        m.IsBotMatch ? IsBotOnline(m.OpponentId) : ServiceLocator.Social.Chat.IsPlayerOnline(playerId);

    /// <summary>Schedules bots so that the player always has opponents today and tomorrow, and starts the matches that are due.</summary>
    public async Task ScheduleAndActivateBotGames()
    {
        var player = GameState.Player;
        if (Service is not { Me: { } me } service || Now < _activatesAgain
            || player.GetExperimentVariant("main_lobby_redesign", 0) > 0)
        {
            return;
        }

        foreach (int delay in GetWantedDelays(player, me))
        {
            // Checked before each request, because every scheduled match uses up room under both
            // limits. The remaining delays are dropped once a limit is reached.
            if (service.Me!.ScheduledBotMatches.Count >= BotFrequencyTuning.MaxScheduledBots
                || service.Me.ActiveMatches.Count + service.Me.ScheduledBotMatches.Count >= service.Me.MatchLimit)
            {
                break;
            }

            await service.ScheduleBotMatch(delay, requireNotCanned: false, requiredBotId: -1);
        }

        // Works on a copy, since activating a match can change the service's list while the loop
        // runs.
        foreach (var due in service.Me!.ScheduledBotMatches.Where(bot => bot.FiresOn < Now).ToList())
        {
            if (await ActivateBotMatch(due) is null)
            {
                _activatesAgain = Now + RestAfterFailure;
                break;
            }
        }

        ServiceLocator.Social.Profiles.LoadPlayerProfiles(service.Me.ScheduledBotMatches.Select(bot => bot.OpponentId)).WrapErrors();
    }

    public async Task<StartMatchResult?> ActivateBotMatch(ScheduledBotMatch match)
    {
        // Counts attempts, including those that fail below.
        GameState.BotMatchesActivatedThisSession++;
        var reply = await Service.ActivateBotMatch(match.UniqueId, MainMatchmakingQueue, BotQuipManager.GetInitialBotChat(match), "");
        if (reply is not { Successful: true, NewMatch: { } made } || await StartMatch(made, "") is not { } started)
        {
            _log.Warn($"Failed to activate a bot match {reply.ErrorCode}");
            return null;
        }

        RecordBotMatchCreatedCommand.Create().Enqueue().WrapErrors();
        return started;
    }

    /// <summary>Plays the bots' turns and sends their chat messages when they are due.</summary>
    public async Task AdvanceBotGames()
    {
        long now = Now;
        // Returns a new list, so the loops below can await and change AllMatches without
        // disturbing the iteration.
        List<Match> Find(Func<Match, bool> isDue) =>
            [.. AllMatches.Values.Where(match => match is { IsBotMatch: true, Status: Match.MatchStatus_InProgress } && isDue(match))];
        // Chat goes before moves, because it requires a pending turn and AdvanceBotGame clears
        // that.
        foreach (var match in Find(match => match is { PendingTurn: not null, BotMatchChatText.Length: > 0, BotMatchChatSendTime: >= 1 } && match.BotMatchChatSendTime <= now))
        {
            await PostBotChat(match);
        }

        foreach (var match in Find(match => match.PendingTurn?.HappensOn <= now))
        {
            await AdvanceBotGame(match);
        }

        // The mark is set before the event is raised, so later calls don't announce the same turn
        // again while it is set.
        foreach (var match in Find(match => !match.IsBotTurnActive && IsBotTurnMatchActive(match)))
        {
            match.IsBotTurnActive = true;
            OnBotMatchTurnStarted?.Invoke(match);
        }
    }

    public async Task<bool> AdvanceBotGame(Match m)
    {
        if (m.PendingTurn is not { } pending)
        {
            return false;
        }

        // Cleared before the first await, so an overlapping call finds nothing to play and the
        // turn isn't submitted twice.
        m.PendingTurn = null;
        var notes = new TurnNotes { TurnDescription = pending.BotNewMoveDescription, IsBotTurn = true };
        var result = pending.BotNextMoveCompleted
            ? await CompleteMatch(m, pending.NewGameState, pending.NewGameState.GetWinningPlayer(), pending.BotMatchCompletedText, notes)
            : await PassTurn(m, pending.NewGameState, notes);
        // Submitting can replace the match object, so listeners get the one that is listed now, if
        // any.
        if (AllMatches.TryGetValue(m.UniqueId, out var match))
        {
            OnBotMoveMade?.Invoke(match);
        }

        return result.WasSuccessful;
    }

    public async Task PostBotChat(Match match)
    {
        // Copied, then cleared before the await, so that an overlapping call can't post the
        // message again.
        var (text, time) = (match.BotMatchChatText, match.BotMatchChatSendTime);
        (match.BotMatchChatText, match.BotMatchChatSendTime) = ("", 0);
        await Service.PostUserChatMessage(match.UniqueId, text, "", "", postAsBot: true, time);
        if (AllMatches.TryGetValue(match.UniqueId, out var told))
        {
            OnBotChatPosted?.Invoke(told);
        }
    }

    private List<int> GetWantedDelays(Player player, MatchParticipant me)
    {
        var random = GameApp.Current.Random;
        // Overdue matches are left out; they are about to be started and don't fill a future slot.
        var ahead = me.ScheduledBotMatches.Select(bot => bot.FiresOn - Now).Where(seconds => seconds >= 0).ToList();
        List<int> delays = [];
        // The early match comes one to four hours from now, and only while the flag isn't set.
        if (!ahead.Exists(seconds => seconds < Soon) && player.GetFlag(EarlyMatchFlag, -1) < 1)
        {
            SetFlagCommand.Create(EarlyMatchFlag, 1).Enqueue().WrapErrors();
            delays.Add(random.Next(3600, Soon));
        }

        // Each of the next two days needs one bot: 13 to 24 hours ahead for the first, 25 to 48
        // for the second.
        if (!ahead.Exists(seconds => seconds < Day))
        {
            delays.Add(random.Next(46_800, Day));
        }

        if (!ahead.Exists(seconds => seconds is >= Day and < 2 * Day))
        {
            delays.Add(random.Next(90_000, 2 * Day));
        }

        var running = AllMatches.Values.Where(match => match.Status == Match.MatchStatus_InProgress).ToList();
        // Three running matches, or two against bots, are enough, so nothing is planned ahead.
        if (running.Count > 2 || running.Count(match => match.IsBotMatch) > 1)
        {
            delays.Clear();
        }

        ServiceLocator.Zomper.HasPlayerTurnMatch(out var waiting);
        // A delay of -10 lies in the past, so the match is meant to start at once. With one match
        // waiting for the player, two of these are added. They come first, so the limits cut off
        // later days before them.
        return player.GetCounterValue("matches_started") > 1 && waiting.Count < WantedMatches
            ? [.. Enumerable.Repeat(-10, WantedMatches - waiting.Count), .. delays]
            : delays;
    }
}
