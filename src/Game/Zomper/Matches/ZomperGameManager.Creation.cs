namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    /// <summary>Makes a match with a person or, if wanted, with a bot. Where the match service can't be reached, bots play here.</summary>
    /// <param name="forceBotMatch">A bot is wanted.</param>
    /// <param name="botId">The bot of this device that plays; 0 for any.</param>
    /// <returns>The match's id, or null.</returns>
    public async Task<string?> CreateMatch(bool forceBotMatch, long botId = 0)
    {
        var player = GameState.Player;
        if (!forceBotMatch || player.GetExperimentVariant(ExperimentNames.LocalBotMatches, 0) == 0)
        {
            bool botFirst = player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) >= 1 && GameApp.Current.Random.Next(100) < 50;
            var match = await ServiceLocator.Matches.BeginNewMatch("Default", 0, ServiceLocator.Preferences.Locale, forceBotMatch, botFirst);
            if (match is not null || !forceBotMatch)
            {
                return match?.UniqueId;
            }
        }

        return await CreateLocalMatch(LocalMatchType.Bot, "", ServiceLocator.FeatureHardBotManager.ChooseDifficulty(), botId > 0 ? botId : ChooseBot(), "", "", 0, MatchKind.ClassicMode);
    }

    /// <summary>
    /// Makes a score event's match, unless the player has one. The player enters it in the same moment, and pays only when the services have
    /// let him in: nobody has paid without a match, or plays one that doesn't count.
    /// </summary>
    /// <returns>False when the services can't be reached, the event is over, or it takes more tickets.</returns>
    public async Task<bool> PrepareScoreEventMatch(ScoreEventManager events, long eventId, VideoPayment? video)
    {
        if (events.HasMatch(eventId))
        {
            return true;
        }

        var kind = events.Kind;
        bool isRv = video is not null;
        // Who has watched a video was let in before. A device may sleep over it until the event is settled.
        if (!(isRv ? ServiceLocator.Events.GetEvent(eventId) is { HasEnded: false } : await ScoreEventManager.Join(eventId))
            || !(isRv || kind.IsFree(GameState.Player, events.GetState(eventId)) || kind.CanPay(GameState.Player, GameTime.Now)))
        {
            return false;
        }

        var state = await CreateMatchGameState(kind.MatchId, "", MatchKind.ClassicMode, KnownETs.BotDifficultyDefault);
        var results = await PlayerCommand.EnqueueTogether([
            events.CreateBegin(eventId, isRv), CreateLocalMatchCommand.Create(kind.MatchId, kind.MatchType, state, "", "", eventId, ChooseBot()), .. video?.Commands ?? []]);
        return Array.TrueForAll(results, result => result.Successful);
    }

    /// <summary>Prefers one whom the player neither plays with nor expects; gives -1 before the services have told any.</summary>
    internal static long ChooseBot()
    {
        var player = GameState.Player;
        var known = player.LocalMatches.Values.Select(match => match.OpponentId).Concat(player.BotMatchChallengers.Select(challenger => challenger.BotId)).ToHashSet();
        var all = ServiceLocator.Social.Bots.BotPlayerIds;
        var strangers = all.FindAll(bot => !known.Contains(bot));
        var bots = strangers.Count > 0 ? strangers : all;
        return bots.Count > 0 ? bots[GameApp.Current.Random.Next(bots.Count)] : -1;
    }

    /// <summary>Makes a match against a bot that is played on this device only.</summary>
    /// <param name="type">What the match is played for.</param>
    /// <param name="matchId">Empty for a new one.</param>
    /// <param name="botDifficultyEtid">0 for that of the match's mode.</param>
    /// <param name="opponentId">The bot, or -1.</param>
    /// <param name="opponentIcon">Empty for that of the bot's profile.</param>
    /// <param name="opponentName">Empty for that of the bot's profile.</param>
    /// <param name="eventId">The event that the match belongs to, or 0.</param>
    /// <param name="mode">What the match's tuning is found by.</param>
    /// <returns>The match's id, or null.</returns>
    public async Task<string?> CreateLocalMatch(
        LocalMatchType type, string matchId, int botDifficultyEtid, long opponentId, string opponentIcon, string opponentName, long eventId, string mode)
    {
        string id = matchId.Length > 0 ? matchId : Guid.NewGuid().ToString();
        var state = await CreateMatchGameState(id, "", mode, botDifficultyEtid);
        var result = await CreateLocalMatchCommand.Create(id, type, state, opponentIcon, opponentName, eventId, opponentId).Enqueue();
        return result.Successful ? id : null;
    }

    /// <summary>Asks the other player of a match for another one.</summary>
    /// <returns>The new match's id, or null.</returns>
    public async Task<string?> CreateRematch(Match match)
    {
        string locale = match.Locale.Length > 0 ? match.Locale : ServiceLocator.Preferences.Locale;
        var result = await ServiceLocator.Matches.BeginRematch(match, locale);
        if (result.MatchState is null)
        {
            NoteRefusal(result.ErrorCode, match.OpponentId);
            _log.Error($"Failed creating rematch for match {match.UniqueId}");
        }

        return result.MatchState?.UniqueId;
    }
}
