/*
 * Sends the player's match commands to the service and brings the local data up to date with each
 * reply. The public methods only name an action and its arguments; Post sends them, has Read parse
 * the reply, and then updates Me, the cached match and whatever CatchUpAfter handles, in that
 * order. Methods that create or end a match also pass the finished reply through Announce, which
 * raises OnMatchUpdated. The argument keys belong to the service's protocol and often differ from
 * the parameter names, so renaming a parameter must not change its key.
 */
namespace Studio.Game;

// Requests to the match service. Each reply updates the cache before it is returned to the caller.
public sealed partial class MatchManager
{
    /// <param name="seat">The id of the player's own match in which a bot should take the free seat, or empty to find another match.</param>
    public Task<MatchReply> FindMatch(
        string scoreName, string locale, string queueName, string difficulty, string format, IEnumerable<ExpiryNotification> notifications,
        int stakes, string gameMeta, bool isBotMatch, bool isActiveMatch, bool botMoveFirst, string seat = "") => Post("FindMatch", new()
        {
            ["MatchId"] = seat,
            ["ScoreName"] = scoreName,
            ["GameMeta"] = gameMeta,
            ["QueueName"] = queueName,
            ["IsBotMatch"] = isBotMatch,
            ["BotMoveFirst"] = botMoveFirst,
            ["Difficulty"] = difficulty,
            ["Format"] = format,
            ["IsActiveMatch"] = isActiveMatch,
            ["Stakes"] = stakes,
            ["Locale"] = locale,
            ["ExpiryMessages"] = ToJson(notifications),
        });

    /// <summary>
    /// Announce runs only after Post has finished, so listeners that look up the match by its id
    /// meet the updated cache. FindMatch doesn't raise the event itself.
    /// </summary>
    public async Task<MatchReply> CreateCustomMatch(
        long playerId, string source, bool isBotMatch, string difficulty, string format, IEnumerable<ExpiryNotification> notifications,
        int stakes, string gameMeta, string rematchId, string invitationId) => Announce(await Post("CreateCustomMatch", new()
        {
            ["OpponentPlayerId"] = playerId,
            ["RematchId"] = rematchId,
            ["GameMeta"] = gameMeta,
            ["Difficulty"] = difficulty,
            ["IsBotMatch"] = isBotMatch,
            ["Source"] = source,
            ["Format"] = format,
            ["Stakes"] = stakes,
            ["InvitationId"] = invitationId,
            ["ExpiryMessages"] = ToJson(notifications),
        }));

    /// <summary>
    /// The state should come from Match.Serialize: when a match arrives with a stored state,
    /// Match.ReadRecords accepts only a JSON string that itself contains JSON, and rejects the
    /// match otherwise.
    /// </summary>
    public Task<MatchReply> StartMatch(
        string matchId, bool storeMatchStateOnMatch, string serializedMatchState, string difficulty, string locale, string gameMeta) =>
        Post("StartMatch", new()
        {
            ["MatchId"] = matchId,
            ["GameMeta"] = gameMeta,
            ["Difficulty"] = difficulty,
            ["Locale"] = locale,
            ["StoreGameStateOnMatch"] = storeMatchStateOnMatch,
            ["SerializedGameState"] = serializedMatchState,
        });

    /// <summary>Submits a turn that doesn't end the match.</summary>
    /// <param name="serializedGameState">The state of the match after the turn.</param>
    /// <param name="turn">Additional data for the service and the opponent.</param>
    public Task<MatchReply> PassTurn(string matchId, string serializedGameState, TurnNotes turn) => Post("PassTurn", new()
    {
        ["MatchId"] = matchId,
        ["TurnMeta"] = turn.TurnMeta,
        ["TurnDescription"] = turn.TurnDescription,
        ["PushNotifText"] = turn.PushNotifText,
        ["PushNotifTitle"] = turn.PushNotifTitle,
        ["BotTurnData"] = turn.BotTurnData,
        ["BotTurnDelay"] = turn.BotTurnDelay,
        ["BotNewMoveDescription"] = turn.BotNewMoveDescription,
        ["BotNextMovePNTitle"] = turn.BotNextMovePNTitle,
        ["BotNextMovePNBody"] = turn.BotNextMovePNBody,
        ["BotNextMoveCompleted"] = turn.BotNextMoveCompleted,
        ["IsBotTurn"] = turn.IsBotTurn,
        ["BotMatchCompletedText"] = turn.BotMatchCompletedText,
        ["BotChatMessagePendingText"] = turn.BotChatMessagePendingText,
        ["BotChatMessageSendDelay"] = turn.BotChatMessageSendDelay,
        ["SerializedGameState"] = serializedGameState,
        ["ExpiryMessages"] = ToJson(turn.ExpiryNotifications),
        ["NotYourTurnIsSuccess"] = true,
    });

    /// <summary>Submits the turn that ends the match.</summary>
    public async Task<MatchReply> CompleteMatch(string matchId, string serializedGameState, long winningPlayer, string completeDescription, TurnNotes turn) =>
        Announce(await Post("CompleteMatch", new()
        {
            ["MatchId"] = matchId,
            ["TurnMeta"] = turn.TurnMeta,
            ["TurnDescription"] = turn.TurnDescription,
            ["PushNotifText"] = turn.PushNotifText,
            ["PushNotifTitle"] = turn.PushNotifTitle,
            ["WinningPlayer"] = winningPlayer,
            ["CompleteDescription"] = completeDescription,
            ["BotChatMessagePendingText"] = turn.BotChatMessagePendingText,
            ["BotChatMessageSendDelay"] = turn.BotChatMessageSendDelay,
            ["SerializedGameState"] = serializedGameState,
        }));

    /// <summary>
    /// No turn goes with giving up, so the turn's texts are sent empty. The caller decides whether
    /// the concession is early; the flag isn't compared with the match's turn count here.
    /// </summary>
    public async Task<MatchReply> ConcedeMatch(string matchId, bool isEarlyConcede) => Announce(await Post("ConcedeMatch", new()
    {
        ["MatchId"] = matchId,
        ["TurnMeta"] = "",
        ["TurnDescription"] = "",
        ["PushNotifText"] = "",
        ["PushNotifTitle"] = "",
        ["IsEarlyConcede"] = isEarlyConcede,
    }));

    /// <summary>
    /// The notifications carry their delays in seconds after the last move, so callers should work
    /// them out for the extended time.
    /// </summary>
    public Task<MatchReply> ExtendMatch(string matchId, int extendBy, string reason, IEnumerable<ExpiryNotification> expiryNotifications) =>
        Post("ExtendMatch", new()
        {
            ["MatchId"] = matchId,
            ["ExtendBy"] = extendBy,
            ["ExtendReason"] = reason,
            ["ExpiryMessages"] = ToJson(expiryNotifications),
        });

    /// <summary>
    /// Sends the state alone, without a turn description, notification texts or expiry messages.
    /// Use PassTurn to end a turn.
    /// </summary>
    public Task<MatchReply> UpdateMatchState(string matchId, string serializedGameState) =>
        Post("UpdateMatchState", new() { ["MatchId"] = matchId, ["SerializedGameState"] = serializedGameState });

    /// <summary>
    /// The title comes before the body in the parameters. Both are strings, so the compiler won't
    /// notice if a caller swaps them.
    /// </summary>
    public Task<MatchReply> PostUserChatMessage(string matchId, string messageContents, string pnTitle, string pnBody, bool postAsBot, long timeStamp) =>
        Post("PostMessage", new()
        {
            ["MatchId"] = matchId,
            ["PushNotifText"] = pnBody,
            ["PushNotifTitle"] = pnTitle,
            ["PostASBot"] = postAsBot,
            ["PostTime"] = timeStamp,
            ["MessageContents"] = messageContents,
        });

    /// <summary>
    /// Doesn't mark the stakes as paid locally. Match.HasCurrentPlayerDepositedStakes becomes true
    /// only through a match from the service that lists a positive amount for the player.
    /// </summary>
    public Task<MatchReply> DepositStakes(string matchId, int stakesAmount) =>
        Post("DepositStakes", new() { ["MatchId"] = matchId, ["StakeDepositAmount"] = stakesAmount });

    /// <summary>
    /// Reduces the reply to success or failure, but Post has already applied its other contents by
    /// then. Note that the queue name comes first here, whereas FindMatch takes the score name
    /// first.
    /// </summary>
    public async Task<bool> RegisterForMatches(string queueName, string scoreName) =>
        (await Post("Register", new() { ["ScoreName"] = scoreName, ["QueueName"] = queueName })).Successful;

    /// <summary>Removes finished matches from the player's list.</summary>
    public Task<MatchReply> ClearRecentMatches(IReadOnlyCollection<string> matchIds) => Post("ClearRecentMatches", new() { ["MatchIds"] = matchIds });

    /// <summary>Reports that the player's game has counted the ends of these matches.</summary>
    public Task<MatchReply> NoteEnds(IReadOnlyCollection<string> matchIds) => Post("NoteEnds", new() { ["MatchIds"] = matchIds });

    public Task<MatchReply> RegisterForInvitations(int secondDelay) => Post("RegisterForInvitations", new() { ["DelaySeconds"] = secondDelay });

    /// <summary>
    /// The invitations listed in the reply are available to the caller as SentInvites.
    /// </summary>
    public Task<MatchReply> SendInvites(int batchSize, string pushNotifTitle, string pushNotifBody) => Post("SendInvitations", new()
    {
        ["BatchSize"] = batchSize,
        ["PushNotifText"] = pushNotifBody,
        ["PushNotifTitle"] = pushNotifTitle,
    });

    public Task<MatchReply> SimulateInvite() => Post("SimulateInvitation");

    public Task<MatchReply> ScheduleBotMatch(int secondDelay, bool requireNotCanned, int requiredBotId) => Post("ScheduleBotMatch", new()
    {
        ["SecondDelay"] = secondDelay,
        ["RequireNotCanned"] = requireNotCanned,
        ["RequiredBotId"] = requiredBotId,
    });

    /// <summary>
    /// Takes up a match by the id of its scheduling, which is sent as "PendingBotMatchId". The
    /// score name is sent explicitly as null, and the chat message becomes the bot's greeting.
    /// </summary>
    public Task<MatchReply> ActivateBotMatch(string scheduledBotMatchId, string queueName, string botChatMessage, string gameMeta) =>
        Post("ActivateBotMatch", new()
        {
            ["ScoreName"] = null,
            ["GameMeta"] = gameMeta,
            ["QueueName"] = queueName,
            ["PendingBotMatchId"] = scheduledBotMatchId,
            ["BotGreeting"] = botChatMessage,
        });

    public Task<MatchReply> SetMatchLimit(int newMatchLimit) => Post("SetMatchLimit", new() { ["NewMatchLimit"] = newMatchLimit });

    public Task<MatchReply> AdminSetELO(int newEloAmount) => Post("AdminSetELO", new() { ["NewELOAmount"] = newEloAmount });

    public Task<MatchReply> BlockPlayer(long playerId) => UpdateBlockList(playerId, isAdd: true);

    public Task<MatchReply> UnblockPlayer(long playerId) => UpdateBlockList(playerId, isAdd: false);

    /// <summary>
    /// Builds the whole list before the command is sent, so a lazy sequence is evaluated once, at
    /// the call. An empty sequence gives an empty list, not a missing argument.
    /// </summary>
    private static List<object?> ToJson(IEnumerable<ExpiryNotification> notifications) => [.. notifications.Select(notification => notification.ToJSONObject())];

    /// <summary>
    /// Blocking and unblocking differ only in the flag. The local block list isn't edited here:
    /// Match.CanBePlayedAgain asks Me, which Post replaces if the reply contains the player's
    /// state.
    /// </summary>
    private Task<MatchReply> UpdateBlockList(long playerId, bool isAdd) => Post("UpdateBlockList", new() { ["TargetPlayer"] = playerId, ["IsAdd"] = isAdd });

    /// <summary>
    /// The common path of all commands. Without arguments, an empty dictionary is sent.
    /// </summary>
    private async Task<MatchReply> Post(string action, Dictionary<string, object?>? arguments = null)
    {
        var reply = await social.PostCommand(new ServiceCommand<MatchReply>("Match")
        {
            Query = new() { ["MatchAction"] = action },
            Arguments = arguments ?? [],
            Read = Read,
        });
        // A reply without the player's state leaves the previous Me in place. A new one is set
        // first, so that the steps below already work with it.
        if (reply.MyParticipant is { } me)
        {
            Me = me;
        }

        // Callers receive the object that CacheMatch returns, which need not be the one just
        // parsed. They should go on with reply.NewMatch.
        reply.NewMatch = reply.NewMatch is { } match ? CacheMatch(match) : null;
        // Runs for every reply, even one without a match, and must come after caching because it
        // is handed the reply with the cached match.
        CatchUpAfter(reply);
        return reply;
    }

    /// <summary>
    /// Handed to the command as its parser. Each part is optional and becomes null if its key is
    /// missing.
    /// </summary>
    private void Read(MatchReply reply, Dictionary<string, object?> json)
    {
        // Null has two meanings here: the reply had no match, or Match.Parse rejected it and
        // logged why. A match that brings no rules of its own needs its format in Formats, or it
        // is rejected too.
        reply.NewMatch = json.SafeGetDict("NewMatch") is { } match ? Match.Parse(match, Formats) : null;
        reply.MyParticipant = json.SafeGetDict("MyState") is { } me ? MatchParticipant.Parse(me) : null;
        reply.Opponent = json.SafeGetDict("Opponent") is { } opponent ? MatchParticipant.Parse(opponent) : null;
        reply.SentInvites = MatchParticipant.ReadAll(json, "SentInvitations", SentInvitation.Parse);
    }

    /// <summary>
    /// Returns the reply unchanged, so that a command can be wrapped in one expression. Nothing is
    /// raised without a match. Listeners run synchronously, before the caller gets the reply, and
    /// an exception from one of them fails the command's task although the service has already
    /// answered.
    /// </summary>
    private MatchReply Announce(MatchReply reply)
    {
        if (reply.NewMatch is { } match)
        {
            OnMatchUpdated?.Invoke(match.UniqueId);
        }

        return reply;
    }
}
