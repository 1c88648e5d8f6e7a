namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    /// <summary>
    /// Creates a match against a person, or against a bot if requested. If the match service is unavailable, the bot plays on this device.
    /// </summary>
    /// <param name="forceBotMatch">True to play against a bot.</param>
    /// <param name="botId">The bot for a local match, or 0 for any.</param>
    /// <returns>The match's id, or null if no match was created.</returns>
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
    /// Creates a score event's match, unless the player already has one. The entry and the match are saved together, and the player only pays after
    /// the service has accepted the entry. So nobody pays without getting a match, or plays a match that doesn't count.
    /// </summary>
    /// <returns>False if the services can't be reached, the event is over, or the player has too few tickets.</returns>
    public async Task<bool> PrepareScoreEventMatch(ScoreEventManager events, long eventId, VideoPayment? video)
    {
        if (events.HasMatch(eventId))
        {
            return true;
        }

        var kind = events.Kind;
        bool isRv = video is not null;
        // Players who have watched a video joined the event before that. The device may have been asleep meanwhile, so the event could be over.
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

    /// <summary>
    /// Returns a random bot, if possible one that the player has no match or scheduled challenge with. Returns -1 if the services haven't sent any
    /// bots yet.
    /// </summary>
    internal static long ChooseBot()
    {
        var player = GameState.Player;
        var known = player.LocalMatches.Values.Select(match => match.OpponentId).Concat(player.BotMatchChallengers.Select(challenger => challenger.BotId)).ToHashSet();
        var all = ServiceLocator.Social.Bots.BotPlayerIds;
        var strangers = all.FindAll(bot => !known.Contains(bot));
        var bots = strangers.Count > 0 ? strangers : all;
        return bots.Count > 0 ? bots[GameApp.Current.Random.Next(bots.Count)] : -1;
    }

    /// <summary>Creates a match against a bot that is played on this device only.</summary>
    /// <param name="type">The kind of match.</param>
    /// <param name="matchId">The match's id; empty to generate one.</param>
    /// <param name="botDifficultyEtid">The bot's difficulty, or 0 for the mode's default.</param>
    /// <param name="opponentId">The bot's player id, or -1.</param>
    /// <param name="opponentIcon">The bot's avatar; empty to use the one from its profile.</param>
    /// <param name="opponentName">The bot's name; empty to use the one from its profile.</param>
    /// <param name="eventId">The event that the match belongs to, or 0.</param>
    /// <param name="mode">The mode that determines the match's tuning.</param>
    /// <returns>The match's id, or null if no match was created.</returns>
    public async Task<string?> CreateLocalMatch(
        LocalMatchType type, string matchId, int botDifficultyEtid, long opponentId, string opponentIcon, string opponentName, long eventId, string mode)
    {
        string id = matchId.Length > 0 ? matchId : Guid.NewGuid().ToString();
        var state = await CreateMatchGameState(id, "", mode, botDifficultyEtid);
        var result = await CreateLocalMatchCommand.Create(id, type, state, opponentIcon, opponentName, eventId, opponentId).Enqueue();
        return result.Successful ? id : null;
    }

    /// <summary>Creates a rematch against the same opponent.</summary>
    /// <returns>The new match's id, or null if no match was created.</returns>
    public async Task<string?> CreateRematch(Match match)
    {
        string locale = match.Locale.Length > 0 ? match.Locale : ServiceLocator.Preferences.Locale;
        var result = await ServiceLocator.Matches.BeginRematch(match, locale);
        if (result.MatchState is null)
        {
            NoteRefusal(result.ErrorCode, match.OpponentId);
            _log.Error($"Failed creating rematch for match {match.UniqueId}");

            // The opponent may have deleted the account meanwhile.
            await ServiceLocator.Matches.BeginRefreshMatches();
        }

        return result.MatchState?.UniqueId;
    }
}
